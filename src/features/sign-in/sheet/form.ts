import type { RefObject } from 'react';
import { themed } from '@/core/theme';
import { type FieldHandle, useMarkedInSight } from '@/ui/form';
import type { Failure } from './ways-in';

/** What the sheet tells a view that holds a form. */
export type FormProps = { busy: boolean; failure: Failure | null; onBack: () => void };

/** What a field shows of the failure, where that is about it. */
export const errorAt = (field: Failure['field'], failure: Failure | null) =>
  failure && failure.field === field
    ? { error: failure.text, invalid: true, styles: { error: themed('signup_modal,error_text') } }
    : {};

/** The failure's text, where it is about no field. */
export const generalText = (failure: Failure | null) => (failure?.field ? null : failure?.text);

type Fields = { [Name in NonNullable<Failure['field']>]?: RefObject<FieldHandle | null> };

export const useRefusal = (failure: Failure | null, fields: Fields) =>
  useMarkedInSight(failure, failure?.field && fields[failure.field]);

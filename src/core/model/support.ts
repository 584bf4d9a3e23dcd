/*
 * Describes a support form and its filled-in counterpart, which carries answers in place of input
 * definitions.
 */
import type { ClientInfo } from './client-info';
import type { Id } from './id';

export type SupportFormDefinition = {
  id: Id;
  name: string;
  auth_required: boolean;
  /** Empty means every site. */
  sites: string[];
  inputs: SupportFormInput[];
  success_message: string;
  error_message: string;
};

export type SupportFormInput = {
  id: string;
  type: string;
  name?: string;
  description?: string;
  required: boolean;
  /**
   * Inputs lie in one flat list; this number assigns each to its page.
   */
  page_index: number;
};

/** A typed text, or the id of a chosen order. */
export type SupportAnswer = { id: string; value: Id };

export type SupportFormSubmission = {
  id: Id;
  site_id: Id | null;
  inputs: SupportAnswer[];
  customer: {
    /**
     * May be null, like the details below, but no key can be left out.
     */
    id: Id | null;
    first_name: string | null;
    last_name: string | null;
    email: string | null;
    phone: string | null;
  };
  client: ClientInfo;
};

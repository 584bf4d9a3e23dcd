/*
 * Hands out the support forms and stores a submission once each required input of its form has an
 * answer.
 */
import { findById } from '@/core/model/id';
import type { SupportFormSubmission } from '@/core/model/support';
import { Refusal } from '../refusal';
import type { Sandbox } from '../sandbox';
import { routes } from './routes';

export const support = (sandbox: Sandbox) =>
  routes()
    .get('/company/:company/forms', (c) => c.json({ forms: sandbox.records.forms }))
    .post('/company/:company/forms', async (c) => {
      const submission = await c.req.json<SupportFormSubmission>();
      const form = findById(sandbox.records.forms, submission.id);
      // An input counts as answered if the submission has one with the same id and a value that
      // isn't empty.
      const answered = ({ id }: { id: string }) => submission.inputs.some((input) => input.id === id && input.value);
      // An unknown form makes the whole chain undefined and is refused like an incomplete one. A
      // form without required inputs passes, since every holds for an empty list.
      if (!form?.inputs.filter(({ required }) => required).every(answered)) {
        throw new Refusal('INVALID_FORM', 'Something is missing in this form.');
      }
      sandbox.records.support.push(submission);
      return c.json({ received: true });
    });

import type { SupportFormDefinition, SupportFormInput } from '@/core/model/support';

const message = (page_index: number): SupportFormInput => ({
  id: 'message',
  type: 'text',
  name: 'Tell us more',
  description: 'What happened?',
  required: true,
  page_index,
});

export const createSupportForms = (): SupportFormDefinition[] => [
  {
    id: 1,
    name: 'Something was wrong with my order',
    auth_required: true,
    sites: [],
    inputs: [
      { id: 'order', type: 'order_select', name: 'Which order was it?', required: true, page_index: 0 },
      message(1),
    ],
    success_message: 'Thank you for telling us. The site calls you within the hour.',
    error_message: "We couldn't send this. Please try again, or call the site.",
  },
  {
    id: 2,
    name: 'My delivery is late',
    auth_required: true,
    sites: [],
    inputs: [
      { id: 'order', type: 'delivery_order_select', name: 'Which delivery is it?', required: true, page_index: 0 },
      { id: 'minutes', type: 'number', description: 'Minutes late', required: false, page_index: 1 },
      message(1),
    ],
    success_message: 'We are asking the rider. You hear from us in a few minutes.',
    error_message: "We couldn't send this. Please try again, or call the site.",
  },
  {
    id: 3,
    name: 'A question or an idea',
    auth_required: false,
    sites: [],
    inputs: [message(0)],
    success_message: 'Thank you. A person reads this and answers within a day.',
    error_message: "We couldn't send this. Please try again in a moment.",
  },
  {
    id: 4,
    name: 'Book the courtyard',
    auth_required: false,
    sites: ['4'],
    inputs: [
      {
        id: 'guests',
        type: 'number',
        name: 'Your party',
        description: 'How many are you?',
        required: true,
        page_index: 0,
      },
      { id: 'occasion', type: 'text', description: 'What do you celebrate?', required: false, page_index: 0 },
    ],
    success_message: 'Fremantle will call you to find a date.',
    error_message: "We couldn't send this. Please try again in a moment.",
  },
];

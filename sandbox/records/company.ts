/*
 * Supplies the company's record, the alerts of its sites and the notice about a new app version.
 * The first two are functions that build new objects on each call, so changes to one set of
 * records don't carry over to another.
 */
import type { AppStatus, Company, SiteAlert } from '@/core/model/company';
import { splitSizes } from '../menu';
import type { PictureAddress } from '../picture-address';

/**
 * Starts with Stripe; switching providers replaces `payment_provider` as a whole.
 * `{{referral_code}}` is plain text here, and no code is filled in at this point.
 */
export const createCompany = (picture: PictureAddress): Company => ({
  id: 1,
  name: "Tobbin's",
  pos_platform: 'tobbins',
  credit_enabled: true,
  apply_all_credit: false,
  credit_application_phase: 'after_delivery_fee',
  loyalty_enabled: true,
  checkin_enabled: true,
  allergen_notice:
    'Our kitchens handle gluten, nuts, sesame, eggs, dairy, soy, fish and shellfish. Tell us about an allergy before you order.',
  referral_program: {
    name: 'Bring a friend',
    description: 'Your friend gets $15 off the first order, and you get $15 credit once it is eaten.',
    image: picture('reward-gift'),
    share_message: "Come and eat at Tobbin's. My code {{referral_code}} takes $15 off your first order.",
  },
  split_variation_selection: { enabled: true, section_titles: splitSizes },
  payment_provider: { type: 'stripe', key: 'pk_sandbox' },
});

/**
 * Sites are named by strings in alerts, so an id has to be written as '4', not 4.
 */
const everywhere = ['1', '2', '3', '4', '5', '6'];

/**
 * One alert for each of four types. The first fits the opening hours, which close every week's 25
 * December. The last leaves out site 5 and has neither image nor button text. The timeouts are
 * products to be read as minutes: 24 * 60 is a day, 7 * 24 * 60 a week.
 */
export const createAlerts = (): SiteAlert[] => [
  {
    id: 1,
    type: 'alert_on_load',
    sites: everywhere,
    dates: ['24 December'],
    name: 'Closed tomorrow',
    message: "It's Christmas! We are back on Boxing Day, and we can't wait.",
    image: '',
    button_text: 'Merry Christmas',
    timeout: 24 * 60,
  },
  {
    id: 2,
    type: 'alert_on_cart_load',
    sites: ['4'],
    dates: [],
    name: 'Parking at the harbour',
    message: 'South Terrace is closed to cars at weekends. Park at the Esplanade, two minutes on foot.',
    image: '',
    button_text: '',
    timeout: 7 * 24 * 60,
  },
  {
    id: 3,
    type: 'alert_on_delivery_confirm',
    sites: ['2'],
    dates: [],
    name: 'By bike only',
    message: 'Our Fitzroy riders come by bike. Heavy rain can cost them ten minutes.',
    image: '',
    button_text: 'Fine with me',
    timeout: 24 * 60,
  },
  {
    id: 4,
    type: 'public_holiday_message',
    sites: ['1', '2', '3', '4', '6'],
    dates: ['1 January', '26 January', '25 April', '26 December'],
    name: 'Public holiday',
    message: 'A surcharge of 15% applies today. It goes to the people who work for you.',
    timeout: 0,
  },
];

/**
 * `required` changes just the flag and the title; the text of the second button is sent in both
 * cases.
 */
export const updateNotice = (required: boolean): AppStatus => ({
  required,
  title: required ? 'Time for an update' : 'A new version is here',
  message: 'Faster ordering, and your favourites in one place.',
  image: '',
  button_text: 'Update',
  secondary_button_text: 'Not now',
  url: 'https://apps.tobbins.test',
});

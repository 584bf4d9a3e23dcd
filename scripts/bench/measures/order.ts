import { type Measure, ms } from '../device';
import { timeRules } from '../rules';

export const measure: Measure = async (browser) => {
  const { price200, price800, settle30 } = await timeRules(browser, 'scripts/bench/order-rules.ts');
  return {
    'pricing a cart of 200 lines': ms(price200),
    'pricing a cart of 800 lines': ms(price800),
    'settling 30 lines with 20 automatic promotions': ms(settle30),
  };
};

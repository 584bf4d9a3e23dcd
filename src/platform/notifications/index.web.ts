import type { Notifications } from './contract';

const look =
  'position:fixed;top:12px;left:50%;transform:translateX(-50%);width:min(360px,calc(100vw - 24px));z-index:9999;' +
  'box-sizing:border-box;padding:14px 18px;border-radius:18px;background:#fff;color:#210f0e;pointer-events:none;' +
  'font:15px/1.4 system-ui,sans-serif;overflow-wrap:anywhere;box-shadow:0 6px 24px rgba(0,0,0,.2)';

const line = (text: string, weight: number) => {
  const element = document.createElement('div');
  element.textContent = text;
  element.style.fontWeight = String(weight);
  return element;
};

/** Messages reach a browser from the sandbox alone; there a banner in the page stands for the device's own. */
export const notifications: Notifications = {
  createChannel: async () => {},
  display: async ({ title = '', body = '' }) => {
    const banner = document.createElement('div');
    banner.setAttribute('role', 'status');
    banner.style.cssText = look;
    banner.append(line(title, 700), line(body, 400));
    document.body.append(banner);
    setTimeout(() => banner.remove(), 5000);
  },
};

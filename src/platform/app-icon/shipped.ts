/** The icons that a build carries: the theme's key of each, and what the phone calls it. This also runs in the bundler. */
export const statusIcons = ({ APP_STATUS_ICONS }: { APP_STATUS_ICONS: string }) =>
  APP_STATUS_ICONS.split(',')
    .filter(Boolean)
    .map((file) => {
      const key = file.replace(/^.*\/|\.png$/g, '');
      return { file, key, name: `Status_${key}` };
    });

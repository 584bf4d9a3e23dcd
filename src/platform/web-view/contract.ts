/** Another service's page, filling the box that it is put in. It keeps nothing for the next one who sees it. */
export type WebViewProps = {
  uri: string;
  /** What a screen reader calls it. */
  label: string;
  /** Runs in every frame of the page; a browser lets no page do that to another. */
  script?: string;
};

/** Another service's page, filling the box that it is put in. It keeps nothing for the next one who sees it, and leads to no other app. */
export type WebViewProps = {
  uri: string;
  /** What a screen reader calls it. */
  label: string;
  /** Runs in every frame of the page; a browser lets no page do that to another. */
  script?: string;
  /** False unless given. */
  scrolls?: boolean;
  /** Whether its links may open the dialler and the mail, where the person confirms. In a browser none can. */
  opensDialler?: boolean;
  /** A browser sends its own. */
  userAgent?: string;
  /** Called for each address that it goes to. In a browser only for pages that tell theirs, as the sandbox's do. */
  onNavigation?: (url: string) => void;
  /** Called when a page begins to load, and when it has. A browser tells only the latter. */
  onLoading?: (isLoading: boolean) => void;
};

export type ReportLevel = 'info' | 'warning' | 'error';

export type Breadcrumb = { category?: string; message?: string; level?: ReportLevel };

/** The crash-report service. Before `start` the others do nothing. */
export interface Reports {
  start(): void;
  message(text: string, level: ReportLevel): void;
  exception(error: unknown, context?: Record<string, unknown>): void;
  /** What happened before a crash; later reports carry it. */
  breadcrumb(crumb: Breadcrumb): void;
  tag(key: string, value: string | number | boolean | null | undefined): void;
  user(user: Record<string, unknown> | null): void;
}

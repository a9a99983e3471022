/** How code below the crash reporter tells it about an error that it survived. */
export type ReportError = (error: unknown, reason?: string) => void;

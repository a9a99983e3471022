/** How code below the crash reporter reports an error that it has handled. */
export type ReportError = (error: unknown, reason?: string) => void;

/**
 * Gives TypeScript callers the types of two functions in setup.mjs.
 */
export declare function findPostgres(): string | undefined;
export declare function installPackages(folder?: string): void;

export * from "@firebase/analytics";

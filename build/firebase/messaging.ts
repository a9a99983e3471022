export * from "@firebase/messaging";

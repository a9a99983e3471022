export * from "@firebase/app";

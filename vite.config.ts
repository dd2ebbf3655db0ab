/*
 * Gives Vite's own commands the configuration that the scripts pass on themselves.
 */
import { defineConfig } from "vite";
import { page } from "./scripts/page";

export default defineConfig(page);

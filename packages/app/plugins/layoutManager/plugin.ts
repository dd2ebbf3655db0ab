import { selectLayout } from "./selectLayout";

/** Gives some devices another layout: by country, or by an experiment. */
export const layoutManager = { selectLayout };

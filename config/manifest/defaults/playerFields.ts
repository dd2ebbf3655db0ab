/*
 * Holds the shared color, conditions, help text and select options from which the player's field
 * lists are built.
 */
import { field } from "../makeFields";

export const WHITE = "rgba(255, 255, 255, 1)";

/**
 * Takes the key without its section, so it fits switches in styles only.
 */
export const isTrue = (key: string) => ({ key: `styles/${key}`, condition_value: true });
export const MODAL = { conditional_fields: [isTrue("use_video_modal")] };
export const IN_MODAL = { rules: "conditional", ...MODAL };

export const help = (label_tooltip: string) => ({ label_tooltip });

const TRANSFORMS = { uppercase: "Uppercase", lowercase: "Lowercase", capitalize: "Capitalize" };

/**
 * Entries keep their order, so the unchanged text that transform puts first stays the first
 * option.
 */
export const toOptions = (options: Record<string, string>) =>
  Object.entries(options).map(([value, text]) => ({ text, value }));

/** The lock's message calls the unchanged text "none", all other texts call it "default". */
export const transform = (
  key: string,
  label: string,
  details?: object,
  asWritten: "default" | "none" = "default",
) =>
  field(key, "select", label, asWritten, {
    options: toOptions({ [asWritten]: "Default", ...TRANSFORMS }),
    ...details,
  });

import { field } from "../makeFields";

export const WHITE = "rgba(255, 255, 255, 1)";

export const isTrue = (key: string) => ({ key: `styles/${key}`, condition_value: true });
export const MODAL = { conditional_fields: [isTrue("use_video_modal")] };
export const IN_MODAL = { rules: "conditional", ...MODAL };

const TRANSFORMS = {
  default: "Default",
  uppercase: "Uppercase",
  lowercase: "Lowercase",
  capitalize: "Capitalize",
};
export const toOptions = (options: Record<string, string>) =>
  Object.entries(options).map(([value, text]) => ({ text, value }));
export const transform = (key: string, label: string, details?: object) =>
  field(key, "select", label, "default", { options: toOptions(TRANSFORMS), ...details });

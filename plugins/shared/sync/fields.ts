import { fieldsGroup } from "@sunvale/config/manifest/fields";
import { field } from "@sunvale/config/manifest/makeFields";

/** A text field that is empty by default. */
export const unset = (key: string, label: string | undefined, tooltip: string) =>
  field(key, "text_input", label, undefined, { default: "", tooltip_text: tooltip });

export const DEBUG_FIELDS = fieldsGroup("Debug", "For development purposes", [
  field("debug_mock_user_id_enabled", "tag_select", undefined, "off", {
    tooltip_text: "Whether a mock viewer is signed in",
    options: [
      { text: "On", value: "on" },
      { text: "Off", value: "off" },
    ],
  }),
  unset("debug_mock_user_id_value", "Mock userId value", "Stands for the viewer's identifier"),
]);

import { color, field } from "@sunvale/config/manifest/makeFields";

export const LIGHT = "rgba(239,239,239,1.0)";

const choice = (
  key: string,
  label: string,
  options: string[],
  value: string,
  tooltip = "Choose the text alignment",
) => field(key, "dropdown", label, value, { options, multiple: false, tooltip });

const size = (key: string, label: string, value: string) =>
  field(key, "text", label, value, { placeholder: "Enter Font Size" });

const SIDES = ["left", "center", "right"];

export const TV_FIELDS = [
  choice(
    "overlay_trigger",
    "Trigger Overlay",
    ["onStart", "onEnd"],
    "onEnd",
    "Choose whether you want to see overlay onStart or onEnd of content",
  ),
  field("overlay_duration", "text", "Overlay Duration", "15", {
    tooltip: "Duration of overlay (in seconds)",
  }),
  field("autoplay", "checkbox", "Autoplay", true, {
    tooltip:
      "Disable if you don't want the content to continue playing while overlay is being displayed",
  }),
  size("play_next_header", "Play next header", "30"),
  color("play_next_header_color", "Play next header color", LIGHT),
  size("play_next_text_1", "Text label 1", "26"),
  color("play_next_text_1_color", "Text label 1 color", LIGHT),
  choice("play_next_text_1_alignment", "Text label 1 alignment", SIDES, "right"),
  size("play_next_text_2", "Text label 2", "24"),
  color("play_next_text_2_color", "Text label 2 color", LIGHT),
  choice("play_next_text_2_alignment", "Text label 2 alignment", SIDES, "right"),
  field("play_next_text_2_number_of_lines", "number", "Text label 2 number of lines", 1),
  size("play_next_message", "Message text label", "24"),
  color("play_next_message_color", "Message text label color", "rgba(239,239,239,0.8)"),
  choice("play_next_message_alignment", "Play next message alignment", SIDES, "left"),
  field("play_next_overlay", "uploader", undefined, undefined, {
    default: "https://media.sunvale.example/plugins/KiteframePlayNextOverlay/overlay.png",
  }),
];

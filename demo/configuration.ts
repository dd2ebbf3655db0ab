/*
 * Answers the app's requests for its configuration. Uploaded media are tried first, then the
 * patterns in FILES from top to bottom, and the first one that yields content wins. A path that
 * nothing matches gives undefined, which leaves the answer to the caller.
 */
import { type DeviceKind, LAYOUT_IDS } from "@sunvale/config/service/addresses";
import { configurationFiles } from "@sunvale/config/service/service";
import { isLanguage, texts } from "@sunvale/config/service/texts";
import { type Answer, json } from "./answer";
import { file } from "./files";

type Files = ReturnType<typeof configurationFiles>;

/** Paths also contain the app and its version, which are ignored here, since there is only one app. */
const FILES: [RegExp, (files: Files, name: string) => unknown][] = [
  [/\/layouts\/[\w-]+\/cell_styles\.json$/, ({ cellStyles }) => cellStyles],
  [
    /\/layouts\/([\w-]+)\.json$/,
    ({ layout }, id) => (id === "layout" || id === layout.id ? layout : undefined),
  ],
  [/\/remote_configurations\.json$/, ({ remoteConfigurations }) => remoteConfigurations],
  [/\/plugin_configurations\.json$/, ({ pluginConfigurations }) => pluginConfigurations],
  [/\/data_source_providers\/endpoints\.json$/, ({ pipesEndpoints }) => pipesEndpoints],
  [/\/localizations\/([\w-]+)\.json$/, (_, code) => (isLanguage(code) ? texts[code] : undefined)],
];

const DEVICES: DeviceKind[] = ["mobile", "tablet"];

export async function configurationFile(origin: string, path: string): Promise<Answer | undefined> {
  // Only the file's name counts: "/orvo/assets/app_versions/1-0/images/logo.png" leads to
  // "app/logo.png" among the pictures.
  const upload = /^\/orvo\/assets\/app_versions\/[\w-]+\/(?:media_files\/)?\w+\/(\w+\.\w+)$/.exec(
    path,
  );
  if (upload?.[1])
    return file(upload[1].endsWith("mp4") ? "media" : "pictures", `app/${upload[1]}`);
  // The device is recognised by its layout id in the path; it is undefined for paths that contain
  // neither id.
  const device = DEVICES.find((kind) => path.includes(LAYOUT_IDS[kind]));
  for (const [pattern, pick] of FILES) {
    const match = pattern.exec(path);
    // Patterns without a group pass an empty name.
    const content = match && pick(configurationFiles(origin, device), match[1] ?? "");
    if (content) return json(content);
  }
  return undefined;
}

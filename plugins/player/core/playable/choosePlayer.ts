import type { ContentTypeMap } from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import { getScreenIdForContentType } from "@sunvale/foundation/navigation/routes";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { isComponent } from "@sunvale/foundation/plugins/isComponent";
import { findPluginByIdentifier, findPluginByType } from "@sunvale/foundation/plugins/lookup";
import type { PluginList } from "@sunvale/foundation/plugins/model";
import type { Rivers } from "@sunvale/foundation/store/model";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import type { PlayerControllerProps } from "../model";

const YOUTUBE = "youtube-player-kf";

interface Sources {
  plugins: PluginList;
  contentTypes: ContentTypeMap | null;
  rivers: Rivers;
  layoutVersion: string | undefined;
}

/** Finds the player that the layout names for the entry's type, or else the first player plugin. */
function findPlayerModule(entry: FeedEntry, sources: Sources): unknown {
  const { plugins, contentTypes, rivers, layoutVersion } = sources;
  const screenId = getScreenIdForContentType(entry, contentTypes);
  const screenType = layoutVersion === "v2" ? ownMember(rivers, screenId)?.type : undefined;
  if (screenType) return findPluginByIdentifier(screenType, plugins)?.module;
  if (entry.content?.type === "youtube-id") return findPluginByIdentifier(YOUTUBE, plugins)?.module;
  const others = plugins.filter(({ identifier }) => identifier !== YOUTUBE);
  return findPluginByType("playable", others);
}

/** The component that plays an entry, or undefined, with the options of its plugin. */
export function choosePlayer(entry: FeedEntry, sources: Sources) {
  const module = findPlayerModule(entry, sources);
  const Component = memberOf(module, "Component");
  const Player = [Component, module].find(isComponent<PlayerControllerProps>);
  const disableCastAction = Boolean(Component && memberOf(module, "disableCastAction"));
  return { Player, disableCastAction };
}

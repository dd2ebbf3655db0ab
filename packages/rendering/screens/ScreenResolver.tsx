import { ownMember } from "@sunvale/config/values/ownMember";
import { useScreenAnalytics } from "@sunvale/foundation/analytics/screenAnalytics";
import { OrvoPipesScreenContext } from "@sunvale/foundation/contexts/pipesContexts";
import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import { isComponent } from "@sunvale/foundation/plugins/isComponent";
import { findPluginByIdentifier, findPluginByType } from "@sunvale/foundation/plugins/lookup";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { toPascalCase } from "@sunvale/foundation/values/text";
import { type ComponentType, useLayoutEffect } from "react";
import type { FocusNeighbours } from "../model";
import { HookRenderer, type HookScreenData } from "./HookRenderer";
import { screenResolverLogger } from "./loggers";
import { getPlayable } from "./playablePort";

const Favorites = drawOnDemand(async () => (await import("./Favorites")).Favorites);
const LinkHandler = drawOnDemand(async () => (await import("./LinkHandler")).LinkHandler);

export interface ScreenResolverProps {
  screenType: string;
  screenId: string;
  screenData?: unknown;
  focused?: boolean;
  parentFocus?: FocusNeighbours;
  [name: string]: unknown;
}

type ScreenComponent = ComponentType<Record<string, unknown>>;

/** Only the app itself can start a hook: an entry of a feed may name one, but it cannot hold a function. */
const isHookScreen = (screenData: unknown): screenData is HookScreenData =>
  typeof memberOf(screenData, "callback") === "function" &&
  Boolean(memberOf(screenData, "hookPlugin"));

/** A lookup may return a module, a plugin's record or a component, each of which holds its screen in another place. */
function toScreen(found: unknown): { Screen: ScreenComponent; configuration: unknown } | undefined {
  const module = memberOf(found, "module");
  const candidates = [memberOf(module, "Component"), module, memberOf(found, "Component"), found];
  const Screen = candidates.find(isComponent<Record<string, unknown>>);
  if (!Screen) return undefined;
  // The lookup by type adds the configuration to the module, which may be a record around the screen.
  const configuration =
    memberOf(found, "configuration") ??
    memberOf(Screen, "__plugin_configuration") ??
    memberOf(found, "__plugin_configuration");
  return { Screen, configuration };
}

function useScreenPlugin({ screenType }: ScreenResolverProps): unknown {
  const { components, plugins } = usePickFromState(["components", "plugins"]);
  return (
    findPluginByType(screenType, plugins, { skipWarning: true }) ??
    findPluginByIdentifier(screenType, plugins) ??
    ownMember(components, toPascalCase(screenType))
  );
}

function ResolvedScreen(props: ScreenResolverProps) {
  const { screenType, screenId, screenData, focused, parentFocus } = props;
  const { rivers } = usePickFromState("rivers");
  const [, setScreenContext] = OrvoPipesScreenContext.useOrvoPipesContext();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the context follows the screen, not its setter
  useLayoutEffect(() => setScreenContext(ownMember(rivers, screenId)), [screenId]);
  const found = useScreenPlugin(props);

  if (screenType === "favorites") {
    return <Favorites focused={focused} parentFocus={parentFocus} screenData={screenData} />;
  }
  if (screenType === "link") return <LinkHandler screenData={screenData} />;
  if (screenType === "playable") {
    const HandlePlayable = getPlayable();
    return HandlePlayable ? (
      <HandlePlayable isModal={false} item={screenData} mode="FULLSCREEN" />
    ) : null;
  }
  if (isHookScreen(screenData)) {
    return <HookRenderer focused={focused} parentFocus={parentFocus} screenData={screenData} />;
  }
  const resolved = screenType === "hooks" ? undefined : toScreen(found);
  if (!resolved) {
    if (screenType !== "hooks") {
      screenResolverLogger.warning({ message: "Could not resolve screen plugin", data: props });
    }
    return null;
  }
  const { Screen, configuration } = resolved;
  return (
    <Screen {...props} configuration={configuration} screenData={screenData} screenId={screenId} />
  );
}

/** Draws the screen of a route: one of the four built-in screens, a plugin's, or the framework's own. */
export function ScreenResolverComponent(props: ScreenResolverProps) {
  useScreenAnalytics(props);
  return <ResolvedScreen {...props} />;
}

/** Each resolved screen has a screen context of its own. */
export const ScreenResolver: ComponentType<ScreenResolverProps> =
  OrvoPipesScreenContext.withProvider(ScreenResolverComponent);

/**
 * For a screen that draws another one in its own place. The viewer sees one screen, which has been reported already.
 */
export const InnerScreenResolver: ComponentType<ScreenResolverProps> =
  OrvoPipesScreenContext.withProvider(ResolvedScreen);

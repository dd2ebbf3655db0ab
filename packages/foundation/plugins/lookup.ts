import type { NavigationRecord } from "@sunvale/config/formats";
import { utilsLogger } from "../logging/loggers";
import { getNavigationType } from "../navigation/navBar";
import type { ComponentsByName } from "../store/model";
import { toCamelCase, toPascalCase } from "../values/text";
import { isComponent } from "./isComponent";
import type { PluginList, PluginRecord } from "./model";

export const pluginUtilsLogger = utilsLogger.addSubsystem("pluginUtils");

/** The store has a list, but some callers pass the records by name. */
type Plugins = PluginList | Readonly<Record<string, PluginRecord>>;

/** The app draws these types itself if there is no plugin for them. */
const BUILT_IN = ["river", "hooks"];

const TYPE_ALIASES: Record<string, string> = { playable: "player" };

function findPlugin(plugins: Plugins | null | undefined, test: (plugin: PluginRecord) => boolean) {
  return Object.values(plugins ?? {}).find(test);
}

export function findPluginByIdentifier(
  identifier: string | null | undefined,
  plugins: Plugins,
): PluginRecord | undefined {
  if (!identifier) return undefined;
  const plugin = findPlugin(plugins, (record) => record.identifier === identifier);
  if (!plugin && !BUILT_IN.includes(identifier)) {
    const message = `Could not find plugin for identifier ${identifier}`;
    pluginUtilsLogger.warning({ message, data: { identifier } });
  }
  return plugin;
}

interface LookupOptions {
  returnFullObject?: boolean;
  skipWarning?: boolean;
}

/** The module of the first plugin of a type, with its configuration attached, or the plugin's whole record. */
export function findPluginByType(
  type: string,
  plugins: Plugins,
  options: true | (LookupOptions & { returnFullObject: true }),
): Partial<PluginRecord>;
export function findPluginByType(
  type: string,
  plugins: Plugins,
  options?: boolean | LookupOptions,
): unknown;
export function findPluginByType(
  type: string,
  plugins: Plugins,
  options: boolean | LookupOptions = {},
): unknown {
  const { returnFullObject = false, skipWarning = false } =
    typeof options === "boolean" ? { returnFullObject: options } : options;
  const wanted = TYPE_ALIASES[type] ?? type;
  const plugin = findPlugin(plugins, (record) => record.type === wanted);
  if (returnFullObject) return plugin ?? {};

  const { module, configuration } = plugin ?? {};
  if (module) return attachConfiguration(module, configuration);
  if (!BUILT_IN.includes(type) && !skipWarning) {
    const message = `Could not find a module for type ${type}`;
    pluginUtilsLogger.warning({ message, data: { type } });
  }
  return undefined;
}

/** Frozen modules stay unchanged. */
function attachConfiguration(module: unknown, configuration: unknown): unknown {
  if (typeof module === "function" || typeof module === "object") {
    Reflect.set(Object(module), "__plugin_configuration", configuration);
  }
  return module;
}

type Decorator<Component> = (component: Component) => Component;

/** Wrappers are reused, because a new wrapper would be a new component, which starts and loads its data again. */
const decorated = new WeakMap<object, WeakMap<object, unknown>>();

function decorate<Component extends object>(component: Component, decorator: Decorator<Component>) {
  const wrappers = decorated.get(decorator) ?? new WeakMap<object, unknown>();
  decorated.set(decorator, wrappers);
  const known = wrappers.get(component);
  if (isDrawable<Component>(known)) return known;
  const wrapped = decorator(component);
  wrappers.set(component, wrapped);
  return wrapped;
}

const isDrawable = <Component>(value: unknown): value is Component => isComponent(value);

/** The component that draws a UI component type, wrapped by the first decorator, then by the next. */
export function findComponentByType<Component extends object>({
  componentType,
  components,
  decorators = [],
  plugins = [],
}: {
  componentType: string | undefined;
  components: ComponentsByName;
  decorators?: Decorator<Component> | readonly Decorator<Component>[];
  plugins?: Plugins;
}): Component | undefined {
  if (!componentType) return undefined;
  const found =
    components[toPascalCase(componentType)] ??
    findPlugin(plugins, ({ identifier }) => identifier === componentType)?.module;
  if (!isDrawable<Component>(found)) return undefined;
  const all = typeof decorators === "function" ? [decorators] : decorators;
  return all.reduce<Component>((inner, decorator) => decorate(inner, decorator), found);
}

/** Without plugins it returns a function for the plugins. */
export function findScreenPlugin(screenName: string): (plugins: Plugins) => unknown;
export function findScreenPlugin(screenName: string, plugins: Plugins): unknown;
export function findScreenPlugin(screenName: string, plugins?: Plugins) {
  if (!plugins) return (later: Plugins) => findScreenPlugin(screenName, later);
  return findPlugin(plugins, ({ name }) => name === toCamelCase(screenName))?.module;
}

/** The component that draws the navigation of a category: its plugin's, else the app's own. */
export function getNavigationPlugin({
  category,
  navigations,
  plugins,
  defaultNavigationComponents = {},
}: {
  category: string;
  navigations: readonly NavigationRecord[] | null | undefined;
  plugins: Plugins;
  defaultNavigationComponents?: ComponentsByName;
}): unknown {
  const type = getNavigationType(category, navigations);
  return (
    (type && findPluginByType(type, plugins)) || defaultNavigationComponents[toPascalCase(category)]
  );
}

import type { CellStyle, CellStyles, UIComponentRecord } from "@sunvale/config/formats";
import { flattenFields, type ManifestFields } from "@sunvale/config/manifest/fieldTypes";
import { isRecord } from "@sunvale/config/values/isRecord";
import { ownMember } from "@sunvale/config/values/ownMember";
import { applyTransform, transformColorCode } from "@sunvale/config/values/transforms";
import { type PlatformValues, platformSelect } from "@sunvale/host/platform";
import { utilsLogger } from "../logging/loggers";
import { memberOf } from "../values/memberOf";

export const stylesUtilsLogger = utilsLogger.addSubsystem("stylesUtils");

type KeyTable = Readonly<Record<string, PlatformValues<string>>>;

const onAndroid = (key: string) => ({ android: key, android_tv: key });

/** The key of each style in the remote configuration of each platform. */
const STYLES: KeyTable = {
  BACKGROUND_COLOR: {
    samsung_tv: "background",
    lg_tv: "background",
    ...onAndroid("tv_app_background_color"),
    default: "background_color",
  },
  ACTIVE: { ...onAndroid("tv_brand_color"), default: "active" },
  MAIN_TEXT: { ...onAndroid("header_primary_text"), default: "main_text" },
  FOCUSED_TEXT_COLOR: { ...onAndroid("tv_brand_color"), default: "focused_text_color" },
  HEADER_TEXT_COLOR: { ...onAndroid("TvHeaderTitle"), default: "header_text_color" },
};

/** The same for images. Android phones have no full-screen images. */
const ASSETS: KeyTable = {
  APP_BACKGROUND_IMAGE: {
    samsung_tv: "app_background_image_1080p",
    lg_tv: "bgImage",
    android_tv: "tv_app_background",
    android: "",
    default: "app_background_image",
  },
  PLACEHOLDER: { default: "placeholder" },
  PLACEHOLDER_3_2: { ...onAndroid("placeholder_3_2"), default: "placeholder_3.2" },
  SPLASH_SCREEN: {
    lg_tv: "splashBackground",
    tvos: "launch",
    ios: "launch",
    android: "",
    default: "splash",
  },
};

function lookUp(table: KeyTable, name: string, record: unknown): unknown {
  const keys = table[name];
  if (!keys) {
    const message = `Requesting unknown asset ${name} - check the available assets:`;
    stylesUtilsLogger.warning({ message, data: { available: Object.keys(table) } });
    return undefined;
  }
  const values = memberOf(record, "tv") ?? memberOf(record, "universal");
  return memberOf(values, platformSelect(keys) ?? "");
}

export interface AppStyle {
  color?: string;
  palette_color?: string;
  font?: string;
  font_size?: number | string;
}

const isStyle = (value: unknown): value is AppStyle => isRecord(value);

/** An app-wide style by the name that all platforms share. */
export function getAppStyle(name: string, styles: unknown): AppStyle | undefined {
  const style = lookUp(STYLES, name, styles);
  return isStyle(style) ? style : undefined;
}

/** The address of an app-wide image by the name that all platforms share. */
export function getAppAsset(name: string, remoteConfigurations: unknown): string | undefined {
  const address = lookUp(ASSETS, name, memberOf(remoteConfigurations, "assets"));
  return typeof address === "string" ? address : undefined;
}

export const fixColorHexCode = (color: string): string => transformColorCode(color);

export const getAppStylesColor = (
  key: string,
  styles: Readonly<Record<string, AppStyle | undefined>> = {},
): string => fixColorHexCode(styles[key]?.color ?? "");

/** Replaces the values of a style by the overrides that are set. */
export const mergeStyles = <Style extends object, Overrides extends object>(
  style: Style,
  overrides: Overrides,
): Style & Partial<Overrides> =>
  Object.assign(
    { ...style },
    ...Object.entries(overrides).flatMap(([key, value]) =>
      value == null ? [] : [{ [key]: value }],
    ),
  );

/** The cell style that a component names as its master cell, but not the cell style of a plugin. */
export function extractMasterCell({
  cellStyles,
  component,
}: {
  cellStyles: CellStyles;
  component: Pick<UIComponentRecord, "styles">;
}): CellStyle | undefined {
  const id = component.styles?.master_cell_id;
  const style = typeof id === "string" ? ownMember(cellStyles, id) : undefined;
  return style?.plugin_identifier ? undefined : style;
}

/** The initial values of a manifest's fields, converted to the fields' types. */
export const parseDefaultStyles = (fields: ManifestFields): Record<string, unknown> =>
  Object.fromEntries(
    flattenFields(fields).map(({ key, type, initial_value }) => [
      key,
      applyTransform(type)(initial_value),
    ]),
  );

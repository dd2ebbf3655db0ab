/*
 * Lets a test draw a cell's tree without rendering it. `drawTree` wraps the given styles and
 * assets in a cell style, reads the values as the real plugin does, builds the tree for one state
 * and fills it with an entry. The result is a flat list that the helpers at the end filter. No
 * host is installed here, so a test whose manifest depends on the platform has to do that first.
 */
import type { ConfigurationValues } from "@sunvale/config/formats";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { CellElement } from "@sunvale/rendering/cells/cellConfiguration";
import { configInflater } from "@sunvale/rendering/cells/inflate";
import type { CellState } from "@sunvale/rendering/model";
import { type CellManifest, readCellValues } from "../cellValues";
import type { CellViewTree } from "../masterCell";

/**
 * A test's entry is laid over this one at the top level only: passing `extensions: { free: true }`
 * also removes the duration.
 */
export const ENTRY: FeedEntry = {
  id: "duke",
  title: "My Cousin the Duke",
  summary: "A title nobody wanted",
  type: { value: "video" },
  extensions: { duration: 3725, free: false },
  media_group: [{ type: "image", media_item: [{ key: "image_base", src: "https://a.example/1" }] }],
};

export interface Drawing {
  styles?: ConfigurationValues;
  assets?: ConfigurationValues;
  width?: unknown;
  state?: CellState;
  isRTL?: boolean;
  entry?: FeedEntry;
}

/**
 * A parent comes before its children and siblings keep their order, so a box with two texts gives
 * box, first text, second text.
 */
const flatten = (element: CellElement): CellElement[] => [
  element,
  ...(element.elements ?? []).flatMap(flatten),
];

/** All elements of a cell, the outermost first, for the configuration that its cell style holds. */
export function drawTree(
  { getManifest, viewTree }: { getManifest: () => CellManifest; viewTree: CellViewTree },
  { styles = {}, assets = {}, width = 400, state = "default", isRTL = false, entry }: Drawing = {},
): CellElement[] {
  // "style" has to match the key in `cellStyles` below, since that is how the component names its
  // cell style.
  const componentStyles = { cell_plugin_configuration_id: "style", cell_width: width };
  const component = { id: "rail", component_type: "horizontal_list_kf", styles: componentStyles };
  const configuration = { styles, assets, data: {}, general: {}, rules: {} };
  const cellStyles = { style: { plugin_identifier: "cell", configuration } };
  const values = readCellValues({ component, cellStyles }, getManifest());
  // `flat` lets a tree be one element or a list of them.
  const trees = [viewTree({ state, values, componentStyles, isRTL })].flat();
  return trees.map(configInflater({ ...ENTRY, ...entry })).flatMap(flatten);
}

export const ofType = (elements: CellElement[], type: string) =>
  elements.filter((element) => element.type === type);
export const labels = (elements: CellElement[]) =>
  ofType(elements, "Text").map(({ props }) => props.label);
/**
 * Reads the `uri` that `EntryPicture` fills. A picture from `OverlayPicture` has its address under
 * `source` instead.
 */
export const addresses = (elements: CellElement[]) =>
  ofType(elements, "Image").map(({ props }) => props.uri);

import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { moduleMember } from "@sunvale/foundation/plugins/operations";
import { type ComponentType, type ReactNode, useMemo, useRef, useState } from "react";
import { type View, type ViewStyle, View as ToolkitView } from "react-native";
import type { CellRenderer, CellRendererProps, CellState } from "../model";
import type { CellConfiguration, CellElement } from "./cellConfiguration";
import { defaultComponents } from "./defaultComponents";
import { type DataAdapter, defaultDataAdapter, hasElementsSpecificViewType } from "./inflate";
import { useScreenState } from "./screenState";

// biome-ignore lint/suspicious/noExplicitAny: a view tree names elements of every shape
export type ElementMap = Record<string, ComponentType<any>>;

interface BuilderOptions {
  cellConfiguration: CellConfiguration;
  components?: ElementMap;
  dataAdapter?: DataAdapter;
  containerStyle?: ViewStyle;
}

const PARENTS = new Set(["View", "FocusableContainerView", "FocusableView"]);

export function getEntryState(state: CellState | undefined, isSelected: boolean): CellState {
  if (state === "selected") return "selected";
  if (state === "focused") return isSelected ? "focused_selected" : "focused";
  return isSelected ? "selected" : "default";
}

type DrawElement = (element: CellElement) => ReactNode;

export const mapElementWithKey =
  (draw: DrawElement) =>
  (element: CellElement, index: number): ReactNode =>
    draw({ ...element, key: index });

/** Draws elements with the components that their types name; the extra properties are for focusable views. */
export const elementMapper = (components: ElementMap, extra: object = {}): DrawElement => {
  const draw: DrawElement = ({ type, key, style, props, elements }) => {
    const Component = components[type];
    const merged = { style, ...props, ...(type === "FocusableView" ? extra : undefined) };
    if (!Component || props.hidden) return null;
    const children =
      PARENTS.has(type) && elements?.length ? elements.map(mapElementWithKey(draw)) : undefined;
    return (
      <Component key={key} {...merged}>
        {children}
      </Component>
    );
  };
  return draw;
};

const DEFAULT_CONTAINER: ViewStyle = { flex: 1 };

function useScreenId(): string {
  const { screenData } = useNavigation(true);
  const [id] = useState(
    () => moduleMember(screenData.targetScreen, "id") ?? screenData.id,
  );
  return String(id);
}

/** Turns a view tree into the component that draws an entry's cell. */
export function masterCellBuilder({
  cellConfiguration,
  components,
  dataAdapter = defaultDataAdapter,
  containerStyle = DEFAULT_CONTAINER,
}: BuilderOptions): CellRenderer {
  const elementMap: ElementMap = { ...defaultComponents, ...components };
  const Container: ElementMap[string] = elementMap.View ?? ToolkitView;
  const adapt = dataAdapter(cellConfiguration);

  function Cell({ item, state, ...extra }: CellRendererProps) {
    const wrapperRef = useRef<View>(null);
    const selected = useScreenState(useScreenId())?.get("selectedEntry");
    const isSelected = selected !== undefined && selected.id === item.id;
    // biome-ignore lint/correctness/useExhaustiveDependencies: an entry is known by its id
    const elements = useMemo(
      () => adapt({ entry: item, state: getEntryState(state, isSelected) }),
      [state, item.id, isSelected],
    );
    const draw = elementMapper(elementMap, { ...extra, wrapperRef });
    return (
      <Container ref={wrapperRef} style={containerStyle}>
        {elements.map(mapElementWithKey(draw))}
      </Container>
    );
  }

  return Object.assign(Cell, {
    hasFocusableInside(entry: CellRendererProps["item"]) {
      const elements = adapt({ entry });
      return (
        hasElementsSpecificViewType("FocusableContainerView")(elements) ||
        hasElementsSpecificViewType("FocusableView")(elements)
      );
    },
  });
}

/*
 * Builds the component that draws an entry's cell from a configured view tree. The configuration
 * is adapted once per builder call; each cell then picks the elements for its entry and state and
 * hands them to the element mapper. The store of drawn elements belongs to the builder, so all
 * cells of one renderer share it. A renderer should be built once and kept, since React treats a
 * new one as another component and mounts its cells afresh.
 */
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { shownScreen } from "@sunvale/foundation/navigation/shownScreen";
import { useMemo, useRef, useState } from "react";
import { StyleSheet, type View, type ViewStyle } from "react-native";
import { usePointerArea } from "../focus/PointerArea";
import type { CellRenderer, CellRendererProps, CellState } from "../model";
import type { CellConfiguration } from "./cellConfiguration";
import { Box } from "./elements/Box";
import { defaultComponents } from "./elements/defaultComponents";
import {
  type DrawnElements,
  type ElementMap,
  elementMapper,
  mapElementWithKey,
} from "./elements/elementMapper";
import { type DataAdapter, defaultDataAdapter, hasElementsSpecificViewType } from "./inflate";
import { useIsSelectedEntry } from "./screenState";

interface BuilderOptions {
  cellConfiguration: CellConfiguration;
  components?: ElementMap;
  dataAdapter?: DataAdapter;
  containerStyle?: ViewStyle;
}

const DEFAULT_CONTAINER: ViewStyle = { flex: 1 };

/**
 * Adds the screen's selection to the state passed in: "focused" on a selected entry becomes
 * "focused_selected", while a passed "selected" holds without asking the screen.
 */
export function getEntryState(state: CellState | undefined, isSelected: boolean): CellState {
  if (state === "selected") return "selected";
  if (state === "focused") return isSelected ? "focused_selected" : "focused";
  return isSelected ? "selected" : "default";
}

function useScreenId(): string {
  const { screenData } = useNavigation(true);
  // Read only at mount, so that a cell stays with its screen when the navigation data changes
  // later.
  const [id] = useState(() => shownScreen(screenData).id);
  return String(id);
}

/** Turns a view tree into the component that draws an entry's cell. */
export function masterCellBuilder({
  cellConfiguration,
  components,
  dataAdapter = defaultDataAdapter,
  containerStyle = DEFAULT_CONTAINER,
}: BuilderOptions): CellRenderer {
  // Components passed in replace default ones of the same name, including the View that serves as
  // container.
  const elementMap: ElementMap = { ...defaultComponents, ...components };
  const Container: ElementMap[string] = elementMap.View ?? Box;
  const adapt = dataAdapter(cellConfiguration);
  const drawn: DrawnElements = new WeakMap();
  const styles = StyleSheet.create({ container: containerStyle });

  function Cell({ item, state, style, ...extra }: CellRendererProps) {
    const wrapperRef = useRef<View>(null);
    usePointerArea(wrapperRef);
    const isSelected = useIsSelectedEntry(useScreenId(), item.id);
    // Keeps the same list until the entry, the state or the selection changes. The adapter is not
    // listed, because it is fixed for this builder.
    const elements = useMemo(
      () => adapt({ entry: item, state: getEntryState(state, isSelected) }),
      [state, item, isSelected],
    );
    const draw = elementMapper(elementMap, { ...extra, wrapperRef }, drawn);
    return (
      <Container ref={wrapperRef} style={[styles.container, style]}>
        {elements.map(mapElementWithKey(draw))}
      </Container>
    );
  }

  return Object.assign(Cell, {
    // No state is passed, so with defaultDataAdapter the tree of the default state decides.
    hasFocusableInside(entry: CellRendererProps["item"]) {
      const elements = adapt({ entry });
      return (
        hasElementsSpecificViewType("FocusableContainerView")(elements) ||
        hasElementsSpecificViewType("FocusableView")(elements)
      );
    },
  });
}

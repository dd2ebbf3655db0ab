/*
 * Builds the renderer for a group's header line. The configured values and the manifest's defaults
 * are gathered separately, merged key by key inside `viewTree`, and the finished tree goes to the
 * master cell builder.
 */
import { populateConfigurationValues } from "@sunvale/config/values/populate";
import { selectedTheme, ThemeContext } from "@sunvale/foundation/theme/themeContext";
import { findCellStyle } from "@sunvale/rendering/cells/cellUtils";
import { masterCellBuilder } from "@sunvale/rendering/cells/masterCellBuilder";
import type { MasterCell } from "@sunvale/rendering/model";
import { use } from "react";
import { fillCellValues } from "../cellValues";
import { prepareViewTree } from "../masterCell";
import { getManifest } from "./manifest";
import { viewTree } from "./viewTree";

const STATES = ["default", "focused", "selected"] as const;

/** Looks the same in every state, on phones and on TVs; each platform's manifest has its own defaults. */
export const cellInfo: MasterCell = ({ component, cellStyles, theme: given }) => {
  // React's `use` may be called conditionally, unlike `useContext`, so the context is read just
  // when no theme is given. In that case this function has to run while a component renders.
  const theme = given ?? selectedTheme(use(ThemeContext));
  const manifest = getManifest();
  const style = findCellStyle(component, cellStyles);
  // Built once, outside the callback below, so all three states share the same tree object.
  const tree = viewTree({
    values: fillCellValues(manifest, style?.configuration),
    defaults: populateConfigurationValues(manifest.styles.fields, {}),
    theme,
  });
  return masterCellBuilder({
    containerStyle: {
      flex: 1,
      alignItems: "center",
      justifyContent: "center",
      overflow: "visible",
      flexDirection: "row",
    },
    cellConfiguration: prepareViewTree(STATES, () => tree),
  });
};

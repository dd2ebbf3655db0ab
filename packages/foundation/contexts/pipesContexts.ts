import type { TargetScreen } from "../navigation/model";
import { createOrvoPipesContext } from "./createOrvoPipesContext";

/** The layout's record of the screen around the reader. */
export const OrvoPipesScreenContext = createOrvoPipesContext<TargetScreen | null | undefined>({
  context: null,
  setContext: () => {},
});

/** What the viewer searches for. */
export const OrvoPipesSearchContext = createOrvoPipesContext<string>({
  context: "",
  setContext: () => {},
});
OrvoPipesSearchContext.Context.displayName = "OrvoPipesSearchContext";

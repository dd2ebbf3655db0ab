import type { TargetScreen } from "../navigation/model";
import { createOrvoPipesContext } from "./createOrvoPipesContext";

/** The layout's record of the surrounding screen. */
export const OrvoPipesScreenContext = createOrvoPipesContext<TargetScreen | null | undefined>({
  context: null,
  setContext: () => {},
});

/** The viewer's search text. */
export const OrvoPipesSearchContext = createOrvoPipesContext<string>({
  context: "",
  setContext: () => {},
});
OrvoPipesSearchContext.Context.displayName = "OrvoPipesSearchContext";

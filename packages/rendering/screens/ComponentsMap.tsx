import type { ComponentsMapProps } from "../model";
import { AndroidTVComponentsMap } from "./components-map/AndroidTVComponentsMap";

/** Every device draws a screen's components as Android TVs do, until it has a map of its own. */
export const ComponentsMap = (props: ComponentsMapProps) => <AndroidTVComponentsMap {...props} />;

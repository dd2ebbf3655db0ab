import regular from "@fontsource/ubuntu/400.css?inline";
import medium from "@fontsource/ubuntu/500.css?inline";
import bold from "@fontsource/ubuntu/700.css?inline";

/**
 * Styles name a font by family and weight, or as native hosts do, by its file. What Android devices bring along
 * is not on every machine with a browser: the app's own font stands in for it.
 */
const FACES: [css: string, names: string[]][] = [
  [regular, ["Ubuntu", "Ubuntu-Regular", "Roboto-Regular"]],
  [medium, ["Ubuntu", "Ubuntu-Medium", "Roboto-Medium"]],
  [bold, ["Ubuntu", "Ubuntu-Bold", "Roboto-Bold", "Roboto-Black"]],
];

const style = document.createElement("style");
style.textContent = FACES.flatMap(([css, names]) =>
  names.map((name) => css.replaceAll("Ubuntu", name)),
).join("\n");
document.head.append(style);

import regular from "@fontsource/ubuntu/400.css?inline";
import medium from "@fontsource/ubuntu/500.css?inline";
import bold from "@fontsource/ubuntu/700.css?inline";

/**
 * Styles name a font by family and weight, or by its file, as native hosts do. Android devices have Roboto, but many
 * machines with a browser do not, so the app's own font replaces it.
 */
const FACES: [css: string, names: string[]][] = [
  [regular, ["Ubuntu", "Ubuntu-Regular", "Roboto-Regular"]],
  [medium, ["Ubuntu", "Ubuntu-Medium", "Roboto-Medium"]],
  [bold, ["Ubuntu", "Ubuntu-Bold", "Roboto-Bold", "Roboto-Black"]],
];

const style = document.createElement("style");
style.textContent = FACES.flatMap(([css, names]) =>
  names.map((name) => css.replace(/font-family:[^;}]+/g, `font-family:"${name}"`)),
).join("\n");
document.head.append(style);

import regular from "@fontsource/ubuntu/400.css?inline";
import medium from "@fontsource/ubuntu/500.css?inline";
import bold from "@fontsource/ubuntu/700.css?inline";

/** Styles name a font by family and weight, or as native hosts do, by its file ("Ubuntu-Bold"). */
const style = document.createElement("style");
style.textContent = [
  regular,
  medium,
  bold,
  regular.replaceAll("Ubuntu", "Ubuntu-Regular"),
  medium.replaceAll("Ubuntu", "Ubuntu-Medium"),
  bold.replaceAll("Ubuntu", "Ubuntu-Bold"),
].join("\n");
document.head.append(style);

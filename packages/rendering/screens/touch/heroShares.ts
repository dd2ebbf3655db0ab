import type { UIComponentRecord } from "@sunvale/config/formats";

const isHero = (component: UIComponentRecord | undefined) =>
  component?.component_type === "hero-kf";

/**
 * How much of a lying phone's width each component takes. There a title's picture would fill the screen, so what is
 * said of the title stands beside it.
 */
export const sharesOf = (components: readonly UIComponentRecord[]) =>
  components.map((component, index) => {
    if (!isHero(component)) return "100%";
    if (isHero(components[index + 1])) return "40%";
    return isHero(components[index - 1]) ? "60%" : "100%";
  });

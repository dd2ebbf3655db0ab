import type { UIComponentRecord } from "@sunvale/config/formats";

const isHero = (component: UIComponentRecord | undefined) =>
  component?.component_type === "hero-kf";

/**
 * The share of the width that each component takes on wide screens. There a title's picture would fill the screen,
 * so the texts about the title are shown beside it.
 */
export const sharesOf = (components: readonly UIComponentRecord[]) =>
  components.map((component, index) => {
    if (!isHero(component)) return "100%";
    if (isHero(components[index + 1])) return "40%";
    return isHero(components[index - 1]) ? "60%" : "100%";
  });

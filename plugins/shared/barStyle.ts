const BAR_STYLES = ["default", "light-content", "dark-content"] as const;

/** The text style of the status bar, by its name in themes and configurations. */
export const toBarStyle = (style: unknown) => BAR_STYLES.find((known) => known === style);

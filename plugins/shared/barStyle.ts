const BAR_STYLES = ["default", "light-content", "dark-content"] as const;

/** How the device writes in its status bar, as themes and configurations name it. */
export const toBarStyle = (style: unknown) => BAR_STYLES.find((known) => known === style);

/** Devices bring their player along. */
export function loadPlayer(): void {}

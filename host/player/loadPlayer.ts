/** Native devices have their player built in. */
export function loadPlayer(): void {}

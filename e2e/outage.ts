import type { Fault } from "@sunvale/demo/faults";
import { onTestFinished } from "vitest";
import type { Device } from "./device";

/** Milliseconds. Long enough for a failed request and one retry. */
export const OUTAGE = 1500;

/** Adds faults to the service until the end of the test. */
export function spoil({ service }: Pick<Device, "service">, ...faults: Fault[]): void {
  service.faults.push(...faults);
  onTestFinished(() => void service.faults.splice(0));
}

/** Runs a step while the service fails, and keeps it failing for a moment longer. */
export async function duringOutage(device: Device, act: () => Promise<unknown>): Promise<void> {
  spoil(device, { path: "/catalogue/", answer: "busy" });
  await act();
  await device.page.waitForTimeout(OUTAGE);
  device.service.faults.pop();
}

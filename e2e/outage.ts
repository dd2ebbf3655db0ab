import type { Fault } from "@sunvale/demo/faults";
import { onTestFinished } from "vitest";
import type { Device } from "./device";

/** As long as it takes to ask in vain, and once more. */
export const OUTAGE = 1500;

/** Has things go wrong until the end of the test. */
export function spoil({ service }: Pick<Device, "service">, ...faults: Fault[]): void {
  service.faults.push(...faults);
  onTestFinished(() => void service.faults.splice(0));
}

/** Has something happen while the service is out of order, and for a moment longer. */
export async function duringOutage(device: Device, act: () => Promise<unknown>): Promise<void> {
  spoil(device, { path: "/catalogue/", answer: "busy" });
  await act();
  await device.page.waitForTimeout(OUTAGE);
  device.service.faults.pop();
}

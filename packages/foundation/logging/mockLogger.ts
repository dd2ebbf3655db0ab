import { Logger } from "./logger";

/** Used where there is no logging: it has all operations, but ignores every record. */
export class MockLogger extends Logger {
  static override readonly mock: boolean = true;

  override readonly addSubsystem = (name: string): MockLogger =>
    new MockLogger(this.category, `${this.subsystem}/${name}`, this);

  override addContext(_values: unknown): this {
    this.context = this.getContext();
    return this;
  }

  override sendAudienceEvent(name: string, data: unknown = null): void {
    this.sendEvent(name, data);
  }

  sendEvent(_name: string, _data?: unknown): void {}

  override createEvent(): () => void {
    return () => {};
  }

  protected override send(): void {}
}

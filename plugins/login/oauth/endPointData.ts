import { isRecord } from "@sunvale/config/values/isRecord";
import { asStoredText } from "@sunvale/foundation/storage/storedText";
import type { DataSource } from "../../plugin-utils/pipesClientService";

/** The addresses and the client of one authorization server. */
export class EndPointData {
  /** Separated by blanks, as the protocol requires. */
  readonly scope: string;

  constructor(
    readonly deviceSource: DataSource | undefined,
    readonly tokenSource: DataSource | undefined,
    readonly refreshSource: DataSource | undefined,
    readonly logoutSource: DataSource | undefined,
    readonly deleteAccountSource: DataSource | undefined,
    readonly clientId: string | undefined,
    /** Separated by commas. */
    scopes: string | null | undefined,
  ) {
    this.scope = (scopes ?? "")
      .split(",")
      .map((scope) => scope.trim())
      .join(" ");
  }

  static endPointDataWithData(stored: unknown): EndPointData {
    const data = isRecord(stored) ? stored : {};
    return new EndPointData(
      asSource(data.deviceSource),
      asSource(data.tokenSource),
      asSource(data.refreshSource),
      asSource(data.logoutSource),
      asSource(data.deleteAccountSource),
      asStoredText(data.clientId),
      asStoredText(data.scope),
    );
  }

  /** The record that is stored with the tokens. */
  toObject() {
    const { deviceSource, tokenSource, refreshSource, logoutSource } = this;
    const { deleteAccountSource, clientId, scope } = this;
    return {
      deviceSource,
      tokenSource,
      refreshSource,
      logoutSource,
      deleteAccountSource,
      clientId,
      scope,
    };
  }
}

const asSource = (value: unknown): DataSource | undefined => (isRecord(value) ? value : undefined);

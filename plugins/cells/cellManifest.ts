/*
 * Completes a cell's own manifest details with the values that cell plugins share, and hands the
 * result to `buildManifest`.
 */
import {
  BOTH_ACCOUNTS,
  buildManifest,
  type ManifestOptions,
  picture,
} from "@sunvale/config/manifest/manifest";

interface CellManifestOptions {
  name: string;
  identifier: string;
  description: string;
  packageName: string;
  targets: ("tv" | "mobile")[];
  assets: object;
  styles: object;
}

/**
 * `packageName` is taken out because it only serves to form `dependency_name`. The shared values
 * follow `own`, so they win over equal keys in it.
 */
export const cellManifest = <Assets extends object, Styles extends object>(
  device: ManifestOptions,
  { packageName, ...own }: CellManifestOptions & { assets: Assets; styles: Styles },
) =>
  buildManifest(device, {
    ...own,
    thumbnail: picture(`${own.identifier}/thumbnail`, [268, 150]),
    type: "cell_builder",
    whitelisted_account_ids: BOTH_ACCOUNTS,
    data: {},
    dependency_name: `@kestova/${packageName}`,
    dependency_repository_url: [],
    deprecated_since_orvo_sdk: "",
    unsupported_since_orvo_sdk: "",
  });

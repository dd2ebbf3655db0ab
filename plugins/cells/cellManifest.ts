import { buildManifest, pictures } from "@sunvale/config/manifest/manifest";

interface CellManifestOptions {
  name: string;
  identifier: string;
  description: string;
  packageName: string;
  targets: ("tv" | "mobile")[];
  assets: object;
  styles: object;
}

export const cellManifest = <Assets extends object, Styles extends object>(
  platform: string,
  { packageName, ...own }: CellManifestOptions & { assets: Assets; styles: Styles },
) =>
  buildManifest(
    { platform },
    {
      ...own,
      ...pictures(own.identifier, [268, 150], {}),
      type: "cell_builder",
      data: {},
      dependency_name: `@kestova/${packageName}`,
      dependency_repository_url: [],
      deprecated_since_orvo_sdk: "",
      unsupported_since_orvo_sdk: "",
    },
  );

/**
 * Gives the library its type; the adapters, imported for their effects, stay untyped.
 */
declare module "youboralib" {
  const library: import("./vendor").VendorLibrary;
  export default library;
}
declare module "youbora-adapter-shaka";
declare module "youbora-adapter-videojs";

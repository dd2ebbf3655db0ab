/** Apple TV shows no pages of the web, and the library that does does not install there. */
export default {
  dependencies: { "react-native-webview": { platforms: { tvos: null } } },
};

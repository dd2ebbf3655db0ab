/** The device's own control for pulling a list down. */
export { RefreshControl as PullControl } from "react-native";

import { Spinner } from "@sunvale/foundation/theme/Spinner";
import { View } from "react-native";

/** A spinner below the last component while there are more to come. */
export const RiverFooter = ({ show = true }) =>
  show && (
    <View style={{ width: "100%", height: 50, alignItems: "center", justifyContent: "center" }}>
      <Spinner size="large" />
    </View>
  );

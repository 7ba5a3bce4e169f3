#include "client/protocol/messages/masterdata/Items.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes MasterItems() {
  return Register<Master_Function, Master_Functions, FunctionMasterDataResponse, FunctionMasterDataRequest,
                  Master_Gamble, Master_Gambles, GambleMasterDataResponse, GambleMasterDataRequest, Master_ItemGroup,
                  Master_ItemGroups, ItemGroupMasterDataResponse, ItemGroupMasterDataRequest, Master_Item, Master_Items,
                  ItemMasterDataResponse, ItemMasterDataRequest, Master_GambleRatio, Master_GambleRatios,
                  Master_GambleScore, Master_GambleScores>();
}

}  // namespace talvora::XDR

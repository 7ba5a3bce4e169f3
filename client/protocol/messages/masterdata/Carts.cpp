/*
 * Registers the message types for carts, piggies and piggy levels.
 */
#include "client/protocol/messages/masterdata/Carts.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

// The twelve types make up three complete sets of row, list, response and request.
MessageTypes MasterCarts() {
  return Register<Master_Cart, Master_Carts, CartMasterDataResponse, CartMasterDataRequest, Master_PiggyData,
                  Master_PiggyDatas, Master_PiggyLevelUp, Master_PiggyLevelUps, PiggyDataMasterDataResponse,
                  PiggyDataMasterDataRequest, PiggyLevelUpMasterDataResponse, PiggyLevelUpMasterDataRequest>();
}

}  // namespace talvora::XDR

#include "client/protocol/messages/gameplay/PlayerData.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes GameplayPlayerData() {
  return Register<BirdCoolTimeResponse, BirdCoolTimeRequest, BuildingDataResponse, BuildingDataRequest,
                  BushDataResponse, BushDataRequest, FunctionPriceValueResponse, FunctionPriceValueRequest,
                  GetAlllCartListResponse, GetAllCartListRequest, InventoryDataResponse, InventoryDataRequest,
                  ItemMakeListResponse, ItemMakeListRequest, MapDataResponse, MapDataRequest, MarketResultValueResponse,
                  MarketResultValueRequest, PiggyDataResponse, PiggyDataRequest, QueryDungeonListResponse,
                  QueryDungeonListRequest, QueryMapInformationResponse, QueryMapInformationRequest,
                  ShopPurchaseListResponse, ShopPurchaseListRequest, UnitDataResponse, UnitDataRequest,
                  UnitMakeListResponse, UnitMakeListRequest, UserBuffDataResponse, UserBuffDataRequest,
                  UserDataResponse, UserDataRequest>();
}

}  // namespace talvora::XDR

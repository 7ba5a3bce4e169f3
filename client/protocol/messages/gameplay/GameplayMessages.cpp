#include "client/protocol/Registration.hpp"
#include "client/protocol/messages/gameplay/Battles.hpp"
#include "client/protocol/messages/gameplay/Buildings.hpp"
#include "client/protocol/messages/gameplay/Carts.hpp"
#include "client/protocol/messages/gameplay/Developer.hpp"
#include "client/protocol/messages/gameplay/Dungeons.hpp"
#include "client/protocol/messages/gameplay/Gamble.hpp"
#include "client/protocol/messages/gameplay/Items.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/protocol/messages/gameplay/Market.hpp"
#include "client/protocol/messages/gameplay/Piggies.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/protocol/messages/gameplay/Shop.hpp"
#include "client/protocol/messages/gameplay/Stands.hpp"
#include "client/protocol/messages/gameplay/Units.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"

namespace talvora::XDR {

MessageTypes GameplayMessages() {
  return Register<
      BattleFieldInfo, DeployUnitIntoBattleResponse, DeployUnitIntoBattleRequest, EndBattleResponse, EndBattleRequest,
      QueryBattleStatusDataResponse, QueryBattleStatusDataRequest, VerifySkill, VerifyBattle,
      RegisterBattleEndTimeResponse, RegisterBattleEndTimeRequest, RemoveBattleResponse, RemoveBattleRequest,
      StartBattleResponse, StartBattleRequest, UpdateBattleFieldResponse, UpdateBattleFieldRequest,
      UpdateMonsterStatusResponse, UpdateMonsterStatusRequest, UpdateUnitStatusResponse, UpdateUnitStatusRequest,
      UseDriverSkillResponse, UseDriverSkillRequest, BuildingEnableResponse, BuildingEnableRequest,
      BuildingMoveResponse, BuildingMoveRequest, BuildingPurchaseResponse, BuildingPurchaseRequest,
      BuildingRemoveResponse, BuildingRemoveRequest, BuildingSetUpCompleteResponse, BuildingSetUpCompleteRequest,
      BuildingSetUpResponse, BuildingSetUpRequest, BuildingSlotAddResponse, BuildingSlotAddRequest,
      BuildingUpgradeCompleteResponse, BuildingUpgradeCompleteRequest, BuildingUpgradeResponse, BuildingUpgradeRequest,
      ShootStarResponse, ShootStarRequest, AutoPlayCompleteImmediatelyResponse, AutoPlayCompleteImmediatelyRequest,
      BuyCartResponse, BuyCartRequest, CartLockResponse, CartLockRequest, ChangeCartResponse, ChangeCartRequest,
      FunctionUseResponse, FunctionUseRequest, LoadPassengerResponse, LoadPassengerRequest, SellCartResponse,
      SellCartRequest, StartAutoPlayResponse, StartAutoPlayRequest, UpgradeCartImmediatlyResponse,
      UpgradeCartImmediatlyRequest, UpgradeCartResponse, UpgradeCartRequest, UpgradeCompleteResponse,
      UpgradeCompleteRequest, CheatCommandResponse, CheatCommandRequest, GetUserDataResponse, GetUserDataRequest,
      ItemAddResponse, ItemAddRequest, PiggyAddResponse, PiggyAddRequest, UnitAddResponse, UnitAddRequest,
      DeployUnitIntoDungeonBattleResponse, DeployUnitIntoDungeonBattleRequest, DungeonEnterResponse,
      DungeonEnterRequest, DungeonRegenResponse, DungeonRegenRequest, EndDungeonBattleResponse, EndDungeonBattleRequest,
      OpenDungeonDropBoxResponse, OpenDungeonDropBoxRequest, RemoveDungeonResponse, RemoveDungeonRequest,
      StartDungeonBattleResponse, StartDungeonBattleRequest, UpdateDungeonMonsterStatusResponse,
      UpdateDungeonMonsterStatusRequest, UpdateDungeonUnitStatusResponse, UpdateDungeonUnitStatusRequest,
      ChallengeGambleResponse, ChallengeGambleRequest, EnterGambleResponse, EnterGambleRequest,
      ProcessGambleByGemResponse, ProcessGambleByGemRequest, ProcessGambleResponse, ProcessGambleRequest,
      ItemCompleteAddResponse, ItemCompleteAddRequest, ItemCompleteRemoveResponse, ItemCompleteRemoveRequest,
      ItemMakeCompleteGemResponse, ItemMakeCompleteGemRequest, ItemMakeResponse, ItemMakeRequest,
      MoveItemToStorageResponse, MoveItemToStorageRequest, AccountInfoResponse, AccountInfoRequest, LoginResponse,
      LoginRequest, NicknameSetUpResponse, NicknameSetUpRequest, SetAdIdResponse, SetAdIdRequest, SetNationResponse,
      SetNationRequest, SetPushResponse, SetPushRequest, UserLeaveResponse, UserLeaveRequest, MarketCreateResponse,
      MarketCreateRequest, MarketDataResponse, MarketDataRequest, MarketItemListResponse, MarketItemListRequest,
      MarketPurchaseResponse, MarketPurchaseRequest, MarketResultResponse, MarketResultRequest, MarketSellResponse,
      MarketSellRequest, MarketUnLockResponse, MarketUnLockRequest, PiggyGrowUpCompleteResponse,
      PiggyGrowUpCompleteRequest, PiggyGrowUpResponse, PiggyGrowUpRequest, PiggyLevelUpResponse, PiggyLevelUpRequest,
      PiggySellResponse, PiggySellRequest, BirdCoolTimeResponse, BirdCoolTimeRequest, BuildingDataResponse,
      BuildingDataRequest, BushDataResponse, BushDataRequest, FunctionPriceValueResponse, FunctionPriceValueRequest,
      GetAlllCartListResponse, GetAllCartListRequest, InventoryDataResponse, InventoryDataRequest, ItemMakeListResponse,
      ItemMakeListRequest, MapDataResponse, MapDataRequest, MarketResultValueResponse, MarketResultValueRequest,
      PiggyDataResponse, PiggyDataRequest, QueryDungeonListResponse, QueryDungeonListRequest,
      QueryMapInformationResponse, QueryMapInformationRequest, ShopPurchaseListResponse, ShopPurchaseListRequest,
      UnitDataResponse, UnitDataRequest, UnitMakeListResponse, UnitMakeListRequest, UserBuffDataResponse,
      UserBuffDataRequest, UserDataResponse, UserDataRequest, ProductInfo, MorvalePurchaseLog, ItemDeliveryResponse,
      ItemDeliveryRequest, ItemEventDeliveryResponse, ItemEventDeliveryRequest, ShopPurchaseResponse,
      ShopPurchaseRequest, BuyGoodsResponse, BuyGoodsRequest, CancelGoodsResponse, CancelGoodsRequest,
      ExpandSlotResponse, ExpandSlotRequest, GetGoodsListResponse, GetGoodsListRequest, GetSoldGoodsResponse,
      GetSoldGoodsRequest, GetStandInfoResponse, GetStandInfoRequest, RegisterGoodsResponse, RegisterGoodsRequest,
      UnitBoardingResponse, UnitBoardingRequest, UnitCompleteAddResponse, UnitCompleteAddRequest,
      UnitCompleteRemoveResponse, UnitCompleteRemoveRequest, UnitMakeAddResponse, UnitMakeAddRequest,
      UnitMakeCompleteGemResponse, UnitMakeCompleteGemRequest, UnitSkillUpgradeResponse, UnitSkillUpgradeRequest,
      UnitUpgradeResponse, UnitUpgradeRequest, BushItemBoxRemoveResponse, BushItemBoxRemoveRequest, BushUnlockResponse,
      BushUnlockRequest, CollectGatheredRareResourceResponse, CollectGatheredRareResourceRequest,
      CollectGatheredResourceResponse, CollectGatheredResourceRequest, ModMapCoordinateResponse,
      ModMapCoordinateRequest, QueryMapResourceDataResponse, QueryMapResourceDataRequest,
      StartGatheringResourceResponse, StartGatheringResourceRequest>();
}

}  // namespace talvora::XDR

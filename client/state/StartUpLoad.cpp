#include "client/state/StartUpLoad.hpp"

#include "client/foundation/Timer.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/protocol/messages/community/Notices.hpp"
#include "client/protocol/messages/events/EventData.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/state/GameData.hpp"

namespace talvora {
namespace {

// The row of one request. `apply` is a function without captures: void(GameData&, const Response&).
template <class Request, class Apply>
StartUpRow Row(Apply) {
  return {
      []() -> MessagePtr {
        auto request = std::make_unique<Request>();
        const auto now = static_cast<std::int32_t>(Timer::GetUnixTime());
        if constexpr (requires { request->CurrentTime; })
          request->CurrentTime = now;
        else if constexpr (requires { request->Time; })
          request->Time = now;
        return request;
      },
      [](GameData& data, const XDR::IMessage& answer) { Apply()(data, *XDR::As<typename Request::Response>(answer)); }};
}

}  // namespace

std::span<const StartUpRow> StartUpRows() {
  static const std::vector<StartUpRow> rows{
      Row<UserDataRequest>([](GameData&, const UserDataResponse&) {}),
      Row<BuildingDataRequest>([](GameData&, const BuildingDataResponse&) {}),
      Row<GetAllCartListRequest>([](GameData&, const GetAlllCartListResponse&) {}),
      Row<InventoryDataRequest>([](GameData&, const InventoryDataResponse&) {}),
      Row<PiggyDataRequest>([](GameData&, const PiggyDataResponse&) {}),
      Row<ItemMakeListRequest>([](GameData&, const ItemMakeListResponse&) {}),
      Row<UnitDataRequest>([](GameData&, const UnitDataResponse&) {}),
      Row<UnitMakeListRequest>([](GameData&, const UnitMakeListResponse&) {}),
      Row<BirdCoolTimeRequest>([](GameData&, const BirdCoolTimeResponse&) {}),
      Row<MarketResultValueRequest>([](GameData&, const MarketResultValueResponse&) {}),
      Row<QueryFriendListRequest>([](GameData&, const QueryFriendListResponse&) {}),
      Row<ShopPurchaseListRequest>([](GameData&, const ShopPurchaseListResponse&) {}),
      Row<UserBuffDataRequest>([](GameData&, const UserBuffDataResponse&) {}),
      Row<FunctionPriceValueRequest>([](GameData&, const FunctionPriceValueResponse&) {}),
      Row<QueryDungeonListRequest>([](GameData&, const QueryDungeonListResponse&) {}),
      Row<MapDataRequest>([](GameData&, const MapDataResponse&) {}),
      Row<QueryMapInformationRequest>([](GameData&, const QueryMapInformationResponse&) {}),
      Row<BushDataRequest>([](GameData&, const BushDataResponse&) {}),
      Row<RewardListRequest>([](GameData&, const RewardListResponse&) {}),
      Row<GameEventSystem::EventsDataRequest>([](GameData&, const GameEventSystem::EventsDataResponse&) {}),
  };
  return rows;
}

}  // namespace talvora

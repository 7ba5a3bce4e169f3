#pragma once

#include "client/protocol/Map.hpp"
#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Maps.hpp"
#include "client/protocol/messages/records/Rewards.hpp"
#include "client/protocol/messages/records/Village.hpp"

namespace talvora {

struct BushItemBoxRemoveResponse final : XDR::Message<BushItemBoxRemoveResponse, 50962154> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::uint16_t UID{};
  std::vector<Proto_RewardInfo> Rewards;
  XDR_FIELDS(ResultCode, ErrorMessage, UID, Rewards)
};

struct BushItemBoxRemoveRequest final : XDR::Message<BushItemBoxRemoveRequest, 79286970> {
  using Response = BushItemBoxRemoveResponse;
  std::uint16_t UID{};
  XDR_FIELDS(UID)
};

struct BushUnlockResponse final : XDR::Message<BushUnlockResponse, 200808938> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::uint16_t BushId{};
  std::vector<Proto_RewardInfo> Rewards;
  std::int64_t Gold{};
  std::int32_t Gem{};
  std::vector<Proto_BushItemBox> Boxes;
  XDR_FIELDS(ResultCode, ErrorMessage, BushId, Rewards, Gold, Gem, Boxes)
};

struct BushUnlockRequest final : XDR::Message<BushUnlockRequest, 38217978> {
  using Response = BushUnlockResponse;
  std::uint16_t BushId{};
  std::vector<Proto_BushItemBox> Boxes;
  XDR_FIELDS(BushId, Boxes)
};

struct CollectGatheredRareResourceResponse final : XDR::Message<CollectGatheredRareResourceResponse, 101742394> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t ID{};
  Proto_MapResourceInfo NewRareResource;
  XDR_FIELDS(ResultCode, ErrorMessage, ID, NewRareResource)
};

struct CollectGatheredRareResourceRequest final : XDR::Message<CollectGatheredRareResourceRequest, 160404506> {
  using Response = CollectGatheredRareResourceResponse;
  std::int64_t ID{};
  std::int64_t Time{};
  XDR_FIELDS(ID, Time)
};

struct CollectGatheredResourceResponse final : XDR::Message<CollectGatheredResourceResponse, 55899802> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t ID{};
  XDR_FIELDS(ResultCode, ErrorMessage, ID)
};

struct CollectGatheredResourceRequest final : XDR::Message<CollectGatheredResourceRequest, 65611626> {
  using Response = CollectGatheredResourceResponse;
  std::int64_t ID{};
  std::int64_t Time{};
  XDR_FIELDS(ID, Time)
};

struct ModMapCoordinateResponse final : XDR::Message<ModMapCoordinateResponse, 92282218> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct ModMapCoordinateRequest final : XDR::Message<ModMapCoordinateRequest, 208315882> {
  using Response = ModMapCoordinateResponse;
  std::int32_t MapId{};
  std::int16_t Cart_GId{};
  float X{};
  float Y{};
  float Z{};
  XDR_FIELDS(MapId, Cart_GId, X, Y, Z)
};

struct QueryMapResourceDataResponse final : XDR::Message<QueryMapResourceDataResponse, 117660138> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR::Map<std::int64_t, Proto_MapResourceInfo> MapResources;  // by unique id of the map object
  XDR_FIELDS(ResultCode, ErrorMessage, MapResources)
};

struct QueryMapResourceDataRequest final : XDR::Message<QueryMapResourceDataRequest, 220839882> {
  using Response = QueryMapResourceDataResponse;
  std::int32_t mapIndex{};
  XDR_FIELDS(mapIndex)
};

struct StartGatheringResourceResponse final : XDR::Message<StartGatheringResourceResponse, 262948042> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t ID{};
  XDR_FIELDS(ResultCode, ErrorMessage, ID)
};

struct StartGatheringResourceRequest final : XDR::Message<StartGatheringResourceRequest, 72366522> {
  using Response = StartGatheringResourceResponse;
  std::int64_t ID{};
  std::int32_t PiggyID{};
  std::int64_t Time{};
  XDR_FIELDS(ID, PiggyID, Time)
};

}  // namespace talvora

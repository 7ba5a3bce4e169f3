#pragma once

#include <algorithm>

#include "client/protocol/messages/gameplay/Stands.hpp"
#include "peers/player/StoredMessage.hpp"

namespace talvora {

// A player's market stand: the offers to other players, by slot.
struct Stand final : StoredMessage<GetStandInfoResponse> {
  static constexpr const char* Name = "stand";

  enum class SlotStatus : std::int8_t { NotRegistered = 0, Sold = 1, Register = 2 };

  // Returns the Unix time from which simulated players buy the offer. They buy it immediately at the usual price or
  // below, and after a day at the highest price.
  static std::int64_t GetEarliestSaleTime(const Proto_Slot& offer);

  std::int32_t CountOffers() const {
    return static_cast<std::int32_t>(std::ranges::count_if(
        Data.Slots, [](const auto& slot) { return SlotStatus{slot.second.Status} == SlotStatus::Register; }));
  }
};

}  // namespace talvora

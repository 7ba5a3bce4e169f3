// Interfaces of screens and objects in higher-level folders, for use by the framework. Each is found by the name in its
// comment, and implemented by a component of that object.
#pragma once

#include <cstdint>
#include <string_view>

#include "client/masterdata/Rewards.hpp"
#include "client/masterdata/RowPtr.hpp"
#include "client/ui/framework/core/UIAnimation.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

struct MainUIControlRow;

// Implemented by the screen UIShopEventPopup.
class IShopEventPopup {
 public:
  virtual ~IShopEventPopup() = default;
  virtual void Init(RowPtr<MainUIControlRow> row) = 0;
};

// Implemented by the screens UIShopRewardPopup, for a few rewards, and UIShopRewardsPopup, for many.
class IShopRewardPopup {
 public:
  virtual ~IShopRewardPopup() = default;
  virtual void Init(std::string_view message, const Rewards& rewards, Action<> onClose) = 0;
};

// Implemented by the screen UINewsfeed.
class INewsfeed {
 public:
  virtual ~INewsfeed() = default;
  virtual void OnCompleteActiveAnimation(UIAnimationMark mark) = 0;
  // Hides the feed's advertisements, which would cover any popup.
  virtual void HideAllContents() = 0;
};
// Call before opening anything that advertisements must not cover. Does nothing without a news feed.
void HideNewsfeedContents();

// Implemented by UIMinimapWhistleRewardPopup, which comes from the instance pool and returns to it by itself.
class IWhistleRewardPopup {
 public:
  virtual ~IWhistleRewardPopup() = default;
  virtual void Init(const Rewards& rewards, bool sendedMailBox, Action<> callback) = 0;
};

// Implemented by the template "UI/Common/UIMapItem": a reward that hovers over the map, pops, and flies to the main
// display. It comes from the instance pool and returns to it by itself.
class IMapItem {
 public:
  enum class State : std::int32_t { None, Born, Live, Pop, Drop, Move, Dead, Max };
  using Handler = Action<IMapItem&>;

  virtual ~IMapItem() = default;
  // A popped item splits into pieces, which get copies of the handlers. Each item drops its handlers when it is
  // disabled.
  virtual void Init(Object& gravityTarget, const Rewards::Reward& reward, Handler onItemClick,
                    Handler onItemStateChange) = 0;
  virtual void SetState(State state) = 0;
  virtual State GetState() const = 0;
  virtual const Rewards::Reward& GetReward() const = 0;
};

// The list of a cart's cargo while it is being loaded. Pass it to RewardFlights::To.
class ICartLoadingList {
 public:
  virtual ~ICartLoadingList() = default;
  // Returns the position of a unit's or piggy's entry, in the UI's world.
  virtual Vec3 GetItemPosition(std::int32_t id) const = 0;
};

}  // namespace talvora

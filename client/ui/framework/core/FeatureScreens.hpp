// What the framework asks of screens and objects that belong to the rooms above it. It finds each by the name in its
// comment; a component of that object implements the interface.
#pragma once

#include <cstdint>
#include <string_view>

#include "client/masterdata/Record.hpp"
#include "client/masterdata/Rewards.hpp"
#include "client/ui/framework/core/UIAnimation.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

struct MainUIControlRow;

// The screen UIShopEventPopup.
class IShopEventPopup {
 public:
  virtual ~IShopEventPopup() = default;
  virtual void Init(Record<MainUIControlRow> row) = 0;
};

// The screens UIShopRewardPopup, for a few rewards, and UIShopRewardsPopup, for many.
class IShopRewardPopup {
 public:
  virtual ~IShopRewardPopup() = default;
  virtual void Init(std::string_view message, const Rewards& rewards, Action<> onClose) = 0;
};

// The screen UINewsfeed.
class INewsfeed {
 public:
  virtual ~INewsfeed() = default;
  virtual void OnCompleteActiveAnimation(UIAnimationMark mark) = 0;
  // Its advertisements, which would lie over any popup.
  virtual void HideAllContents() = 0;
};
// For whatever must not be covered by them. Nothing happens where there is no feed.
void HideNewsfeedContents();

// The type UIMinimapWhistleRewardPopup. It comes from the instance pool and gives itself back.
class IWhistleRewardPopup {
 public:
  virtual ~IWhistleRewardPopup() = default;
  virtual void Init(const Rewards& rewards, bool sendedMailBox, Action<> callback) = 0;
};

// The template "UI/Common/UIMapItem": a reward that hovers over the map, pops, and flies to the main display. It comes
// from the instance pool and gives itself back.
class IMapItem {
 public:
  enum class State : std::int32_t { None, Born, Live, Pop, Drop, Move, Dead, Max };
  using Handler = Action<IMapItem&>;

  virtual ~IMapItem() = default;
  // The pieces into which a pop splits it get copies of the handlers. Each lets go of them when it is disabled.
  virtual void Init(Object& gravityTarget, const Rewards::Reward& reward, Handler onItemClick,
                    Handler onItemStateChange) = 0;
  virtual void SetState(State state) = 0;
  virtual State GetState() const = 0;
  virtual const Rewards::Reward& GetReward() const = 0;
};

// The list of what is loaded onto a cart, which is handed to RewardFlights::To.
class ICartLoadingList {
 public:
  virtual ~ICartLoadingList() = default;
  // Of the entry of a unit or piggy, in the UI's world.
  virtual Vec3 GetItemPosition(std::int32_t id) const = 0;
};

}  // namespace talvora

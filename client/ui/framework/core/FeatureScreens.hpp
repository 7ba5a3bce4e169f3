// Interfaces of screens in higher-level folders, which the framework can't include. UIManager::FindUIAs finds such a
// screen by its name.
#pragma once

#include <cstdint>
#include <string_view>

#include "client/masterdata/Rewards.hpp"
#include "client/masterdata/RowPtr.hpp"
#include "client/ui/framework/core/UIAnimation.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

struct MainUIControlRow;

// A popup with one or three shop offers, opened by an event button of the main display.
class IShopEventPopup {
 public:
  virtual ~IShopEventPopup() = default;
  virtual void Init(RowPtr<MainUIControlRow> row) = 0;
};

// Implemented by the screens UIShopRewardPopup (up to three rewards) and UIShopRewardsPopup (more).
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
  // Hides the advertisements in the news feed, because they would cover any popup.
  virtual void HideAllContents() = 0;
};
// Hides the news feed's advertisements. Call before opening a screen that they must not cover.
void HideNewsfeedContents();

// A list of what recalled piggies have brought back. Implemented by UIMinimapWhistleRewardPopup.
class IWhistleRewardPopup {
 public:
  virtual ~IWhistleRewardPopup() = default;
  virtual void Init(const Rewards& rewards, bool sendedMailBox, Action<> callback) = 0;
};

// A reward that hovers over a building or a map until it pops and flies to its counter. Created by the instance pool
// from the template "UI/Common/UIMapItem", and returns to the pool by itself.
class IMapItem {
 public:
  enum class State : std::int32_t { None, Born, Live, Pop, Drop, Move, Dead, Max };
  using Handler = Action<IMapItem&>;

  virtual ~IMapItem() = default;
  // When the item pops, it may split into several items, which get the same handlers.
  virtual void Init(Object& gravityTarget, const Rewards::Reward& reward, Handler onItemClick,
                    Handler onItemStateChange) = 0;
  virtual void SetState(State state) = 0;
  virtual State GetState() const = 0;
  virtual const Rewards::Reward& GetReward() const = 0;
};

// A list of birds or piggies on the screen where the player loads a cart. Pictures that fly to the list land on the
// entry of their bird or piggy.
class ICartLoadingList {
 public:
  virtual ~ICartLoadingList() = default;
  // Returns the position of the list's entry for this bird or piggy, in UI world coordinates.
  virtual Vec3 GetItemPosition(std::int32_t id) const = 0;
};

}  // namespace talvora

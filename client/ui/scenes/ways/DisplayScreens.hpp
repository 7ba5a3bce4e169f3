// Interfaces that let the main display open and update screens of other folders.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/ui/framework/core/UIAnimation.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// Implemented by UIShop. Show the screen before calling OpenTab.
class IShopScreen {
 public:
  virtual ~IShopScreen() = default;
  virtual void OpenTab(MarketTables::ShopItem::Category category) = 0;
};

// Implemented by UIChat.
class IChatScreen {
 public:
  virtual ~IChatScreen() = default;
  virtual void OnCompleteActiveAnimation(UIAnimationMark mark) = 0;
  virtual const std::optional<std::string>& GetLastMessage() const = 0;  // in the current tab, as plain text
};

// Implemented by UINewbieQuest.
class INewbieQuestScreen {
 public:
  virtual ~INewbieQuestScreen() = default;
  virtual void Init(bool isOpenedByPlayer) = 0;
};

// Implemented by UIAchievement.
class IAchievementScreen {
 public:
  virtual ~IAchievementScreen() = default;
  virtual void Init(AchievementType tab) = 0;
};

// Implemented by UIAchievementAlert, which belongs to the main display.
class IAchievementAlert {
 public:
  virtual ~IAchievementAlert() = default;
  virtual void Init(std::int32_t achievementId) = 0;
};

}  // namespace talvora

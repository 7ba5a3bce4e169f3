// What the main display asks of the screens behind its buttons, and of the widgets that other families put on it.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/ui/framework/core/UIAnimation.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// The screen UIShop, once it is shown.
class IShopScreen {
 public:
  virtual ~IShopScreen() = default;
  virtual void OpenTab(MarketTables::ShopItem::Category category) = 0;
};

// The screen UIChat.
class IChatScreen {
 public:
  virtual ~IChatScreen() = default;
  virtual void OnCompleteActiveAnimation(UIAnimationMark mark) = 0;
  virtual const std::optional<std::string>& GetLastMessage() const = 0;  // of its current tab, as plain text
};

// The screen UINewbieQuest.
class INewbieQuestScreen {
 public:
  virtual ~INewbieQuestScreen() = default;
  virtual void Init(bool isOpenedByPlayer) = 0;
};

// The screen UIAchievement.
class IAchievementScreen {
 public:
  virtual ~IAchievementScreen() = default;
  virtual void Init(AchievementType tab) = 0;
};

// A component below the display's left column.
class IAchievementAlert {
 public:
  virtual ~IAchievementAlert() = default;
  virtual void Init(std::int32_t achievementId) = 0;
};

}  // namespace talvora

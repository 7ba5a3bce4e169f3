// Interfaces of the screens that buildings in the village open. Each call shows the screen, which returns the camera's
// focus when it closes.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "client/ui/scenes/ways/Destinations.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

namespace Destinations {

// Opens a screen that implements IBuildingScreen. False if there is no such screen.
inline bool OpenFor(std::string_view name, std::int32_t buildingId) {
  auto* screen = Find<IBuildingScreen>(name);
  if (screen) screen->OpenFor(buildingId);
  return screen != nullptr;
}

}  // namespace Destinations

// Implemented by UIStand.
class IStandScreen {
 public:
  virtual ~IStandScreen() = default;
  virtual void OpenStand(std::int64_t userId, const std::string& nickname) = 0;  // empty for the player's own
};

// Implemented by UIMarket.
class IMarketScreen {
 public:
  virtual ~IMarketScreen() = default;
  virtual void OpenMarket() = 0;
  virtual void OpenMarketResult(bool returnsFocus, Action<> onClose) = 0;
};

// Implemented by UIMarketEnterPopup. The callback must return the camera's focus.
class IMarketEnterPopup {
 public:
  virtual ~IMarketEnterPopup() = default;
  virtual void PromptToOpen(Action<bool> onAnswer) = 0;
};

// Implemented by UIPopupFriendsReceiveGem.
class IGemGiversScreen {
 public:
  virtual ~IGemGiversScreen() = default;
  virtual void OpenGivers(bool isFocus) = 0;  // true if the camera's focus must be returned
};

// Implemented by UIDialogue, which slides in from the left without a dim.
class IDialogue {
 public:
  enum class Face : std::int32_t { Default, ThankYou, Fuming, Sad };

  virtual ~IDialogue() = default;
  virtual void ShowLine(std::int32_t npcId, Face face, const std::string& line, Action<> onEnd) = 0;
};

}  // namespace talvora

// Interfaces of the screens that open when the player taps a building. Each function shows the screen. When the screen
// closes, the camera returns to its previous position.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "client/ui/scenes/ways/Destinations.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

namespace Destinations {

// Opens a screen that implements IBuildingScreen. Returns false if there is no such screen.
inline bool OpenScreenForBuilding(std::string_view name, std::int32_t buildingId) {
  auto* screen = Find<IBuildingScreen>(name);
  if (screen) screen->OpenForBuilding(buildingId);
  return screen != nullptr;
}

}  // namespace Destinations

// Implemented by UIStand.
class IStandScreen {
 public:
  virtual ~IStandScreen() = default;
  // `nickname` is empty for the player's own stand.
  virtual void OpenStand(std::int64_t userId, const std::string& nickname) = 0;
};

// Implemented by UIMarket.
class IMarketScreen {
 public:
  virtual ~IMarketScreen() = default;
  virtual void OpenMarket() = 0;
  virtual void OpenMarketResult(bool returnsFocus, Action<> onClose) = 0;
};

// Asks the player whether to open a market. Implemented by UIMarketEnterPopup. The caller must make sure that
// IVillage::ReturnFocus is called.
class IMarketEnterPopup {
 public:
  virtual ~IMarketEnterPopup() = default;
  virtual void PromptToOpen(Action<bool> onAnswer) = 0;
};

// Implemented by UIPopupFriendsReceiveGem.
class IGemGiversScreen {
 public:
  virtual ~IGemGiversScreen() = default;
  virtual void OpenGivers(bool isFocus) = 0;  // if `isFocus` is true, the camera returns when the screen closes
};

// Implemented by UIDialogue. Shows the speaker on the left, and doesn't dim the background.
class IDialogue {
 public:
  enum class Face : std::int32_t { Default, ThankYou, Fuming, Sad };

  virtual ~IDialogue() = default;
  virtual void ShowLine(std::int32_t npcId, Face face, const std::string& line, Action<> onEnd) = 0;
};

}  // namespace talvora

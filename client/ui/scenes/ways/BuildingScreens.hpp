// The screens that the village's buildings lead to. Each shows itself when it is called, and returns the camera's focus
// when it closes.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "client/ui/scenes/ways/Destinations.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

namespace Destinations {

// For an IBuildingScreen. False where nothing has opened.
inline bool OpenFor(std::string_view name, std::int32_t buildingId) {
  auto* screen = Find<IBuildingScreen>(name);
  if (screen) screen->OpenFor(buildingId);
  return screen != nullptr;
}

}  // namespace Destinations

// UIStand.
class IStandScreen {
 public:
  virtual ~IStandScreen() = default;
  virtual void OpenStand(std::int64_t userId, const std::string& nickname) = 0;  // no name for the player's own
};

// UIMarket.
class IMarketScreen {
 public:
  virtual ~IMarketScreen() = default;
  virtual void OpenMarket() = 0;
  virtual void OpenMarketResult(bool returnsFocus, Action<> onClose) = 0;
};

// UIMarketEnterPopup. It leaves the focus to whoever hears the answer.
class IMarketEnterPopup {
 public:
  virtual ~IMarketEnterPopup() = default;
  virtual void AskToOpen(Action<bool> onAnswer) = 0;
};

// UIPopupFriendsReceiveGem.
class IGemGiversScreen {
 public:
  virtual ~IGemGiversScreen() = default;
  virtual void OpenGivers(bool isFocus) = 0;  // without the focus there is none to return
};

// UIDialogue: a line from the left, without a dim.
class IDialogue {
 public:
  enum class Face : std::int32_t { Default, ThankYou, Fuming, Sad };

  virtual ~IDialogue() = default;
  virtual void Say(std::int32_t npcId, Face face, const std::string& line, Action<> onEnd) = 0;
};

}  // namespace talvora

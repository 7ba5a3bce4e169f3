// Shortcuts to screens and places, for use by any screen or popup.
#pragma once

#include <cstdint>
#include <string>

#include "client/ui/framework/core/UIAnimation.hpp"
#include "client/ui/scenes/Provided.hpp"

namespace talvora {

namespace Destinations {

void OpenGemShop();
void OpenEventShop();
// Open the screen of the building with this unique id. In the village, also move the camera to the building.
void OpenStorage(std::int32_t buildingId);
void OpenPiggyTrainingCamp(std::int32_t buildingId);
void ShowUIHelp(int mainCategory = 1, int subCategory = 1);
// Makes the cart leave the map, and loads the village.
void DriveHome();

// Returns the screen with that name, creating it if needed. Null if there is no such screen.
Object* Find(std::string_view screen);
template <class Interface>
Interface* Find(std::string_view screen) {
  const Object* found = Find(screen);
  return found ? found->get<Interface>() : nullptr;
}

// Open and OpenAs close the screens in front, and then show the screen with this name. By default, it slides down from
// above.
inline UIShow SlideInFromAbove() { return {.dim = UIDimType::Full, .anim = UIAnimationType::SlideDown}; }
Object* Open(std::string_view screen, const UIShow& show = SlideInFromAbove());
template <class Interface>
Interface* OpenAs(std::string_view screen, const UIShow& show = SlideInFromAbove()) {
  const Object* opened = Open(screen, show);
  return opened ? opened->get<Interface>() : nullptr;
}

}  // namespace Destinations

// The functions above open screens through the following interfaces.

// Implemented by UIShop. Shows the tab with gems, even if the shop is already open.
class IGemShop {
 public:
  virtual ~IGemShop() = default;
  virtual void OpenGemTab() = 0;
};

// Implemented by UIShop. Shows the offers of current events.
class IEventShop {
 public:
  virtual ~IEventShop() = default;
  virtual void OpenEventTab() = 0;
};

// Implemented by the screens of buildings. BuildingWithScreen opens them by name.
class IBuildingScreen {
 public:
  virtual ~IBuildingScreen() = default;
  virtual void OpenForBuilding(std::int32_t buildingId) = 0;
};

// Implemented by UIHelp.
class IHelpScreen {
 public:
  virtual ~IHelpScreen() = default;
  virtual void ShowUIHelp(int mainCategory, int subCategory) = 0;
};

// Opens web pages and services outside the game.
class IOutside : public Provided<IOutside> {
 public:
  static constexpr const char* Name = "links out of the game";

  virtual void OpenBrowser(const std::string& url) = 0;  // http and https only
  // Opens the achievements in the app store's game service, if the player is signed in there.
  virtual void OpenAchievements() = 0;
};

}  // namespace talvora

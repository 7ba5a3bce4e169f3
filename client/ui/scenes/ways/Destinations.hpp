// Where any screen or popup may send the player.
#pragma once

#include <cstdint>
#include <string>

#include "client/ui/framework/core/UIAnimation.hpp"
#include "client/ui/scenes/Provided.hpp"

namespace talvora {

namespace Destinations {

void OpenGemShop();
void OpenEventShop();
// Of the building with that unique id; in the village the camera turns to it.
void OpenStorage(std::int32_t buildingId);
void OpenPiggyTrainingCamp(std::int32_t buildingId);
void ShowUIHelp(int mainCategory = 1, int subCategory = 1);
// The cart leaves the map, and the village is loaded.
void DriveHome();

// The screen of that name, made first where it is missing. Null where the game has no such screen.
Object* Find(std::string_view screen);
template <class Interface>
Interface* Find(std::string_view screen) {
  const Object* found = Find(screen);
  return found ? found->get<Interface>() : nullptr;
}

// Shows the screen of that name.
inline UIShow FromAbove() { return {.dim = UIDimType::Full, .anim = UIAnimationType::SlideDown}; }
Object* Open(std::string_view screen, const UIShow& show = FromAbove());
template <class Interface>
Interface* OpenAs(std::string_view screen, const UIShow& show = FromAbove()) {
  const Object* opened = Open(screen, show);
  return opened ? opened->get<Interface>() : nullptr;
}

}  // namespace Destinations

// The screens at the ends of these ways are found by their names. Each shows itself when it is called.

// UIShop: at its gems, also if it is open at something else.
class IGemShop {
 public:
  virtual ~IGemShop() = default;
  virtual void OpenAtGems() = 0;
};

// UIShop: at the offers of its events.
class IEventShop {
 public:
  virtual ~IEventShop() = default;
  virtual void OpenAtEvents() = 0;
};

// What a building of the village leads to: BuildingWithScreen names it.
class IBuildingScreen {
 public:
  virtual ~IBuildingScreen() = default;
  virtual void OpenFor(std::int32_t buildingId) = 0;
};

// UIHelp.
class IHelpScreen {
 public:
  virtual ~IHelpScreen() = default;
  virtual void ShowUIHelp(int mainCategory, int subCategory) = 0;
};

// What lies outside the game.
class IOutside : public Provided<IOutside> {
 public:
  static constexpr const char* Name = "the ways out of the game";

  virtual void OpenBrowser(const std::string& url) = 0;  // an http(s) address
  // Those of the store's game services, if the player signs in there.
  virtual void OpenAchievements() = 0;
};

}  // namespace talvora

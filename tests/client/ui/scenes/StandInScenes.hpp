/*
 * Lets tests see where the player is sent without loading a village, a cart or a map. One object
 * registers itself as the provider of all three interfaces and writes the steps it is asked for
 * into a single string. The stub shop and inventory screens write to the same string through a
 * static function, so the order of steps across scenes and screens is kept. Calls that don't
 * matter for this get neutral answers.
 */
#pragma once

#include <string>

#include "client/masterdata/tables/MapTables.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/scenes/IPlayerCart.hpp"
#include "client/ui/scenes/ITravel.hpp"
#include "client/ui/scenes/IVillage.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"

namespace talvora {

// A stub for the village, the cart and the journey, which records where the player is sent.
struct StandInScenes final : Tracked, IVillage, IPlayerCart, ITravel {
  StandInScenes() {
    IVillage::SetProvider(*this);
    IPlayerCart::SetProvider(*this);
    ITravel::SetProvider(*this);
  }
  // Finds the record through the registered village, since the screens below hold no reference to
  // it. The cast is unchecked, so a StandInScenes must be registered as the village whenever a
  // step is noted.
  static void Note(const std::string& step) { static_cast<StandInScenes&>(IVillage::Required()).way += " > " + step; }

  // Creates a new object on every call and names it after the building's id. SetFocusTarget can
  // then write that id, as in "camera on 12" for building 12.
  Object* GetBuildingObject(std::int32_t id) const override { return &World::current().create(std::to_string(id)); }
  void SetFocusTarget(Object& target) override { Note("camera on " + target.name); }
  void UnlockBuilding(std::int32_t id) override { Note("unlock " + std::to_string(id)); }
  void MoveCameraToDestination() const override {}
  // Calls back at once, after noting the step, so whatever follows the cart's departure appears
  // later in the record and no frames are needed.
  void Disappear(Action<> onGone) override { Note("cart leaves"), onGone(); }
  void LeaveMap(std::int32_t mapId, bool) override {
    // Compares with the village's id from the map table, so that table has to be loaded before a
    // test leaves a map.
    Note(mapId == MapRows().GetMapMyVillageId() ? "home" : "elsewhere");
  }

  // From here on the answers are fixed and nothing is noted. Callbacks passed to these functions
  // are not called.
  Zoom GetZoom() const override { return {}; }
  void SetLookAtPosition(Vec3, bool, Action<>) override {}
  void ReturnFocus(Action<>) override {}
  bool IsBuildingBuild(int, int, int, int, std::int32_t) const override { return true; }
  void StartConstruct(std::int32_t) override {}
  void RefreshBuilding(std::int32_t) override {}
  void RefreshBoard() override {}
  void MoveDownParkingLot(std::int32_t, bool, Action<>) override {}
  void CreateText(std::string_view, Object&, Vec3) override {}
  void LoadFriendVillage() override {}
  void ReturnHome() override {}
  State GetState() const override { return State::Idle; }
  Vec3 GetPosition() const override { return {}; }
  float GetHeading() const override { return 0; }
  std::optional<Vec3> GetDestination() const override { return {}; }
  void Move(float, float) override {}
  void MoveBeside(Vec3) override {}
  void SetSkipUIMainShowHide(bool) override {}
  std::string CheckMapResource(std::int32_t, bool) const override { return {}; }
  std::int32_t GetMapId() const override { return 0; }

  // Each step is appended with " > " in front. A reader has to clear the string to see just the
  // steps of the next action.
  std::string way;
};

struct UIShop : Screen<UIShop>, IGemShop {
  void OpenGemTab() override { StandInScenes::Note("shop"); }
  DESCRIBE()
};

struct UIInventory : Screen<UIInventory>, IBuildingScreen {
  void OpenForBuilding(std::int32_t id) override { StandInScenes::Note("storage " + std::to_string(id)); }
  DESCRIBE()
};

}  // namespace talvora

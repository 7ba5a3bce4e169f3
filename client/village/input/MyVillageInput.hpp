#pragma once

#include <optional>
#include <vector>

#include "engine/input/Gestures.hpp"

namespace talvora {

// Hands each touch of the village to the camera, to the building that is being placed, or to the object under it.
class MyVillageInput : public Component {
 public:
  // It is the building's until it is lifted. The camera has all others.
  void GiveToBuilding(const Finger& finger) { buildingFinger_ = finger.index; }
  bool IsFingerTapSkip = false;  // the tap of this touch goes no further than to the placing
  // Set while the tutorial points at something: objects that have another action target take no tap.
  std::optional<std::string> TargetName;
  // For a widget that has been clicked, but isn't meant.
  void LeaveTapToScene() { isTapForScene_ = true; }

  void onEnabled() override;
  void onDisabled() override { connections_.clear(); }

 private:
  void OnFingerDown(const Finger& finger);
  void OnFingerUp(const Finger& finger);
  void OnFingerHeldDown(const Finger& finger);
  void OnFingerTap(const Finger& finger);
  void OnSoloDrag(Vec2 pixels);
  void OnPinch(float scale);
  void Click(Vec2 position) const;
  void PlayTerrainEffect(Vec2 position) const;

  std::optional<int> buildingFinger_;
  bool isFingerDownGui_ = false, isTapForScene_ = false;
  std::vector<Connection> connections_;

  DESCRIBE()
};

}  // namespace talvora

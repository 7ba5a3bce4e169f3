#pragma once

#include <optional>
#include <vector>

#include "engine/input/Gestures.hpp"

namespace talvora {

// Passes touches in the village to the camera, to the building that is being placed, or to the tapped object.
class MyVillageInput : public Component {
 public:
  // Until this finger is lifted, it moves the building. All other fingers move the camera.
  void GiveToBuilding(const Finger& finger) { buildingFinger_ = finger.index; }
  bool IsFingerTapSkip = false;  // whether only Construct receives this touch's tap
  // The target that the tutorial is pointing at. While it is set, objects with another target ignore taps.
  std::optional<std::string> TargetName;
  // Called by a widget that was tapped while the tutorial points at something else. The tap then goes to the village.
  void PassTapToScene() { isTapForScene_ = true; }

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

#pragma once

#include <optional>
#include <vector>

#include "engine/input/Gestures.hpp"

namespace talvora {

// Passes touches in the village to the camera, to the building that is being placed, or to the tapped object.
class MyVillageInput : public Component {
 public:
  // Lets this finger move the building until the touch ends. All other fingers move the camera.
  void SetBuildingFinger(const Finger& finger) { buildingFinger_ = finger.index; }
  bool IsFingerTapSkip = false;  // if true, only Construct receives the current tap, not the object under the finger
  // Name of the object that the tutorial is pointing at. While it is set, other named objects ignore taps.
  std::optional<std::string> TargetName;
  // Call when an icon above a building ignores a tap. The village then handles the tap.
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

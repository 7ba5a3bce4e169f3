#pragma once

#include <deque>
#include <optional>
#include <vector>

#include "engine/input/Gestures.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora::Village {

// The village's camera. Looks at a point on the ground from a given distance. Its direction is set in the scene.
// Lengths are in world units.
class CameraController : public Component {
 public:
  enum class State { None, FingerDown, Drag, Flick };
  static constexpr int UpdateOrder = -10;  // runs before objects that follow a point on the screen

  Vec3 DefaultCameraLookAt{0}, LookAt{0};
  Vec3 MinBounds{-400}, MaxBounds{400};
  float DefaultCameraDistance = 200, Distance = 200, FollowDistance = 150, MinDistance = 150, MaxDistance = 400;
  float DragSensitive = 4;  // squared distance that a finger must drag before the view moves
  float MoveDampening = 5, ZoomDampening = 5, FollowZoomDampening = 5, ZoomSpeed = 300;
  float FlickFactor = 1, FlickBreakFactor = 0.9f;  // FlickBreakFactor is the fraction of the speed kept in each frame
  std::vector<Ref<Object>> SyncCameras;

  // IsLock makes the camera ignore all fingers. While IsCameraPositionSaveLock is true, ReturnFocus() keeps returning
  // to the same view.
  bool IsLock = false, IsCameraPositionSaveLock = false;
  Vec3 PrevLookAt{0};
  float PrevDistance = 200;

  State CurrentState() const { return currentState_; }
  Object* FollowTarget() const { return followTarget_.get(); }
  bool IsFollowing() const { return static_cast<bool>(followTarget_); }

  // These functions store the previous view for ReturnFocus(). They call `onComplete` when the camera has arrived.
  void SetLookAtPosition(Vec3 position, bool isSmooth, Action<> onComplete = {});
  void SetDefaultLookAtPosition() { SetLookAtPosition(DefaultCameraLookAt, false); }
  void SetDistance(float distance, bool isSmooth, Action<> onComplete = {});
  void SetDefaultDistance() { SetDistance(DefaultCameraDistance, false); }
  void SetFollowDistance(float distance, Action<> onComplete = {}) {
    SetDistance(distance, true, std::move(onComplete));
  }
  void SetFollowDistance(Action<> onComplete = {}) { SetFollowDistance(FollowDistance, std::move(onComplete)); }
  void SetFocusTarget(Object* target, float distance);  // null stops following
  void SetFocusTarget(Object* target) { SetFocusTarget(target, FollowDistance); }
  // Moves the camera smoothly to the previous view, and shows the main display.
  void ReturnFocus(Action<> onComplete = {});

  void SaveCameraPosition() const;
  void LoadCameraPosition();  // uses the defaults if nothing is stored

  void MoveCamera(Vec3 move) { moveVector_ += move; }
  void MoveCameraAngle(Vec3 move);  // relative to the camera's direction

  void OnFingerDown(const Finger& finger);
  void OnSoloDrag();
  void OnFingerUp(const Finger& finger);
  void OnPinch(float scale);

  void onCreated() override;
  void onLateUpdate() override;

 private:
  struct Snapshot {
    Vec3 Position;
    float DeltaTime;
  };

  Vec3 GetHitPoint(Vec2 screenPoint, bool setPlane);
  Vec3 GetFollowTargetPosition() const;
  void RecordSnapshot();
  void StartFlick();
  void UpdateFlick(float seconds);
  void UpdateLookAt(float seconds);
  void UpdateZoom(float seconds);

  State currentState_ = State::None;
  Vec3 marker_{0};  // the point currently in view, which moves smoothly towards LookAt
  float currentDistance_ = 200;
  Vec3 moveVector_{0};  // sum of this frame's movements
  Ref<Object> followTarget_;
  bool isSmoothZoom_ = false, isMoveEdge_ = false, isSmoothLookAt_ = false;
  Action<> onCompleteSetLookAtPosition_, onCompleteSetDistance_;

  std::optional<int> draggingFinger_;
  float groundHeight_ = -40;  // height of the ground that the finger touched
  Vec3 hitPoint_{0};
  bool isPinch_ = false;  // whether this touch includes a pinch
  std::deque<Snapshot> snapshots_;
  Vec3 flickDistance_{0};
  float flickDeltaTime_ = 0;

  DESCRIBE(FIELDS(DefaultCameraLookAt, DefaultCameraDistance, MinBounds, MaxBounds, FollowDistance, MinDistance,
                  MaxDistance, DragSensitive, MoveDampening, ZoomDampening, FollowZoomDampening, ZoomSpeed, FlickFactor,
                  FlickBreakFactor),
           OPTIONAL_FIELDS(SyncCameras))
};

}  // namespace talvora::Village

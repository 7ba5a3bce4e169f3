#pragma once

#include <deque>
#include <optional>
#include <vector>

#include "engine/input/Gestures.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora::Village {

// The village's view: a point on the ground and a distance, from which the camera on this object looks the way that
// the scene has turned it. Lengths are in world units.
class CameraController : public Component {
 public:
  enum class State { None, FingerDown, Drag, Flick };
  static constexpr int UpdateOrder = -10;  // before whatever follows an object on the screen

  Vec3 DefaultCameraLookAt{0}, LookAt{0};
  Vec3 MinBounds{-400}, MaxBounds{400};
  float DefaultCameraDistance = 200, Distance = 200, FollowDistance = 150, MinDistance = 150, MaxDistance = 400;
  float DragSensitive = 4;  // the square of how far a finger drags the ground before the view follows
  float MoveDampening = 5, ZoomDampening = 5, FollowZoomDampening = 5, ZoomSpeed = 300;
  float FlickFactor = 1, FlickBreakFactor = 0.9f;  // the second is the share of its speed that it keeps each frame
  std::vector<Ref<Object>> SyncCameras;

  // For the tutorial: fingers are ignored; the view to return to stays.
  bool IsLock = false, IsCameraPositionSaveLock = false;
  Vec3 PrevLookAt{0};
  float PrevDistance = 200;

  State CurrentState() const { return currentState_; }
  Object* FollowTarget() const { return followTarget_.get(); }
  bool IsFollowing() const { return static_cast<bool>(followTarget_); }

  // Each remembers what it changes, for ReturnFocus. The action runs on arrival.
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
  // Glides back, and shows the main display.
  void ReturnFocus(Action<> onComplete = {});

  void SaveCameraPosition() const;
  void LoadCameraPosition();  // the defaults for what isn't stored

  void MoveCamera(Vec3 move) { moveVector_ += move; }
  void MoveCameraAngle(Vec3 move);  // as the camera is turned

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
  Vec3 marker_{0};  // what is looked at now; it glides towards LookAt
  float currentDistance_ = 200;
  Vec3 moveVector_{0};  // collected during the frame
  Ref<Object> followTarget_;
  bool isSmoothZoom_ = false, isMoveEdge_ = false, isSmoothLookAt_ = false;
  Action<> onCompleteSetLookAtPosition_, onCompleteSetDistance_;

  std::optional<int> draggingFinger_;
  float groundHeight_ = -40;  // of the plane that the finger has grabbed
  Vec3 hitPoint_{0};
  bool isPinch_ = false;  // during this touch
  std::deque<Snapshot> snapshots_;
  Vec3 flickDistance_{0};
  float flickDeltaTime_ = 0;

  DESCRIBE(FIELDS(DefaultCameraLookAt, DefaultCameraDistance, MinBounds, MaxBounds, FollowDistance, MinDistance,
                  MaxDistance, DragSensitive, MoveDampening, ZoomDampening, FollowZoomDampening, ZoomSpeed, FlickFactor,
                  FlickBreakFactor),
           OPTIONAL_FIELDS(SyncCameras))
};

}  // namespace talvora::Village

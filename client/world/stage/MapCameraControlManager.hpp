#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "client/foundation/Singleton.hpp"

namespace talvora {

// Controls where a map's camera looks and how far away it is. Remembers the distance for each kind of target, even
// after the player has left the map.
class MapCameraControlManager : public Singleton<MapCameraControlManager> {
 public:
  enum class Target : std::int32_t { Cart, MonsterGroup, DungeonMonsterGroup, FreeMove };
  // Minimum distances of the camera's focus from the map's edges, in world units.
  struct ScrollLimits {
    float Left = 0, Right = 0, Top = 0, Bottom = 0;
  };
  static constexpr float DefaultSmoothTime = 0.04f;

  float CameraMoveSmoothTime = DefaultSmoothTime;  // reset by SetTarget

  // Takes control of the camera, and moves it to the target immediately.
  void Init(Target target, Object* followed, Vec3 position, Vec3 offset, ScrollLimits limits);
  void Free();

  // SetTarget, Move and Zoom move the camera smoothly, and call `callback` when it has arrived. A new callback replaces
  // a pending one. SetTarget follows an object, or moves to `position` if the object is null. `offset` shrinks when the
  // player zooms in.
  void SetTarget(Target target, Object* followed, Vec3 position, Vec3 offset = Vec3(0), Action<> callback = {});
  void Move(Vec3 displacement, Action<> callback = {});
  void Zoom(float zoom, Action<> callback = {});  // adds 20 units to the camera's distance per unit of `zoom`

  float GetZoomDistance() const { return zoomDistances_[Index()]; }
  Vec3 GetTargetPosition() const;  // the point on the ground that is currently in view
  bool IsFarFromTarget() const;    // true while the camera is moving a long distance

  // While the camera is locked, the player can't move it.
  void Lock() { isLocked_ = true; }
  void Unlock() { isLocked_ = false; }
  bool IsLocked() const { return isLocked_; }
  // Limits the distance of the camera's focus from `position`.
  void MoveLock(Vec3 position, float displacement) { moveLock_ = {position, displacement}; }
  void MoveUnlock() { moveLock_.reset(); }

  void OnLateUpdate();

 private:
  struct Leash {
    Vec3 Position{0};
    float Displacement = 0;
  };

  std::size_t Index() const { return static_cast<std::size_t>(target_); }
  Vec3 GetZoomVector() const;  // from the focus to the camera
  Vec3 GetCameraDestination() const;
  void ClampFocus();
  void SetCallback(Action<> callback);

  Target target_ = Target::Cart;
  Ref<Object> followed_;
  Vec3 position_{0}, offset_{0};
  ScrollLimits limits_;
  std::optional<Leash> moveLock_;
  std::array<float, 4> zoomDistances_{270, 180, 400, 270};
  float yaw_ = 0;  // in radians
  bool isLocked_ = false;
  Action<> callback_;
};

}  // namespace talvora

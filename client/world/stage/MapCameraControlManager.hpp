#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "client/foundation/Singleton.hpp"

namespace talvora {

// Decides where the camera of a map looks, and from how far. Each kind of target keeps its own distance, from one map
// to the next as well.
class MapCameraControlManager : public Singleton<MapCameraControlManager> {
 public:
  enum class Target : std::int32_t { Cart, MonsterGroup, DungeonMonsterGroup, FreeMove };
  // What the focus keeps clear of the map's edges, in world units.
  struct ScrollLimits {
    float Left = 0, Right = 0, Top = 0, Bottom = 0;
  };
  static constexpr float DefaultSmoothTime = 0.04f;

  float CameraMoveSmoothTime = DefaultSmoothTime;  // until the next SetTarget

  // Starts to steer, with the camera in place at once.
  void Init(Target target, Object* followed, Vec3 position, Vec3 offset, ScrollLimits limits);
  void Free();

  // The camera glides to the followed object, or else to the position. The offset shrinks as it zooms in. In these
  // three, a callback replaces the one that waits, and runs when the camera has arrived.
  void SetTarget(Target target, Object* followed, Vec3 position, Vec3 offset = Vec3(0), Action<> callback = {});
  void Move(Vec3 displacement, Action<> callback = {});
  void Zoom(float zoom, Action<> callback = {});  // 20 units further off for each 1

  float GetZoomDistance() const { return zoomDistances_[Index()]; }
  Vec3 GetTargetPosition() const;  // the point of the ground that is in view now
  bool IsFarFromTarget() const;    // what is in view now soon won't be

  // Against the player's fingers.
  void Lock() { isLocked_ = true; }
  void Unlock() { isLocked_ = false; }
  bool IsLocked() const { return isLocked_; }
  // Keeps the focus near a point.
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
  Vec3 GetCameraPosition() const;
  void ClampFocus();
  void Await(Action<> callback);

  Target target_ = Target::Cart;
  Ref<Object> followed_;
  Vec3 position_{0}, offset_{0};
  ScrollLimits limits_;
  std::optional<Leash> moveLock_;
  std::array<float, 4> zoomDistances_{270, 180, 400, 270};
  float yaw_ = 0;  // radians
  bool isLocked_ = false;
  Action<> callback_;
};

}  // namespace talvora

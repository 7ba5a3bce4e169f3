#pragma once

#include "client/foundation/Singleton.hpp"

namespace talvora {

// Moves and shakes a map's main camera.
class MapCameraManager : public Singleton<MapCameraManager> {
 public:
  // Finds the main camera. Also sets its angle in a dungeon.
  void Init(bool isDungeon);
  void Start();
  void Free();

  void SetPosition(Vec3 position);  // moves the camera immediately
  Vec3 GetPosition() const;         // zero if there is no camera
  Vec3 GetEulerAngles() const;
  // Moves the camera smoothly. `finishCallback` replaces the pending callback, and is called once when the camera has
  // arrived.
  void Move(Vec3 targetPosition, float smoothTime, Action<> finishCallback = {});
  void Shake(float duration, float magnitude);

  void OnLateUpdate();

 private:
  struct Shaking {
    float Elapsed = 0, Duration = 0, Magnitude = 0;
  };

  const Object* GetCamera() const;
  void UpdateShake(float seconds);
  bool MoveSmoothly(float seconds);

  Ref<Object> camera_;
  Vec3 targetPosition_{0};
  float smoothTime_ = 0;
  Action<> finishCallback_;
  Shaking shake_;
};

}  // namespace talvora

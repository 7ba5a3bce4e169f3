#pragma once

#include "client/foundation/Singleton.hpp"

namespace talvora {

// Moves the main camera of a map: it glides to where it is sent, and shakes.
class MapCameraManager : public Singleton<MapCameraManager> {
 public:
  // Takes the main camera where it stands. A dungeon is seen from its own angle.
  void Init(bool isDungeon);
  void Start();
  void Free();

  void SetPosition(Vec3 position);  // at once
  Vec3 GetPosition() const;         // zero without a camera
  Vec3 GetEulerAngles() const;
  // A callback replaces the one that waits; it runs once, when the camera is there.
  void Move(Vec3 targetPosition, float smoothTime, Action<> finishCallback = {});
  void Shake(float duration, float magnitude);

  void OnLateUpdate();

 private:
  struct Shaking {
    float Elapsed = 0, Duration = 0, Magnitude = 0;
  };

  const Object* GetCamera() const;
  void StepShake(float seconds);
  bool Glide(float seconds);

  Ref<Object> camera_;
  Vec3 targetPosition_{0};
  float smoothTime_ = 0;
  Action<> finishCallback_;
  Shaking shake_;
};

}  // namespace talvora

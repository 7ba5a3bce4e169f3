#pragma once

#include <cstdint>
#include <string>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Tween.hpp"

namespace talvora {

// Base class of the icons, gauges and names above the objects of a map. The owner takes a marker from the pool and
// returns it:
//   icon_ = MapMarker::Spawn<UIMapIcon>(position);  icon_->Init(...);  ...  ReturnToPool(icon_);
class MapMarker : public ScreenPart {
 public:
  // Returns an active marker from the pool, on the canvas of the current map. Null if the template is missing.
  template <class T>
  static T* Spawn(Vec3 position = Vec3(0)) {
    Object* marker = Spawn(T::TemplatePath, position, T::LiesBelow);
    return marker ? marker->get<T>() : nullptr;
  }
  // Turns the marker to the camera's yaw, and keeps the pitch and roll of its template.
  void AlignToCamera();

  static constexpr bool LiesBelow = false;  // true to spawn below other markers, so that names remain readable
  static constexpr int UpdateOrder = 100;   // after the camera and the fighters

 private:
  static Object* Spawn(std::string_view path, Vec3 position, bool liesBelow);
};

// A marker with a timer. It has the same size on the screen at any distance, and bounces when it appears or changes.
class MapBadge : public MapMarker {
 public:
  enum class Motion : std::int32_t { Stop = 0, Appear = 1, Click = 2 };

 protected:
  // Unix seconds. Both are 0 if there is no timer.
  struct Period {
    std::uint64_t Start = 0, Complete = 0;
    std::uint64_t RemainingSeconds() const;
    float Progress() const;  // from 0 to 1; 1 for an empty period
  };

  void PlayMotion(Motion motion);
  void ScaleWithDistance();
  void OnHidden() override { bounce_.cancel(); }

  Period period_;

 private:
  float motionFactor_ = 1;
  TweenHandle bounce_;
};

}  // namespace talvora

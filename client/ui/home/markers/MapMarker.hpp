#pragma once

#include <cstdint>
#include <string>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Tween.hpp"

namespace talvora {

// What stands over an object of a map, on the map's canvas. Its owner places it, and gives it back:
//   icon_ = MapMarker::Take<UIMapIcon>(position);  icon_->Init(...);  ...  GiveToPool(icon_);
class MapMarker : public ScreenPart {
 public:
  // From the pool, active and on the canvas of the map that is shown. Null without its template.
  template <class T>
  static T* Take(Vec3 position = Vec3(0)) {
    Object* marker = Take(T::TemplatePath, position, T::LiesBelow);
    return marker ? marker->get<T>() : nullptr;
  }
  // To the camera's yaw; pitch and roll stay those of its template.
  void AlignToCamera();

  static constexpr bool LiesBelow = false;  // below all others that are there, so that names stay readable
  static constexpr int UpdateOrder = 100;   // after the camera and the fighters have moved

 private:
  static Object* Take(std::string_view path, Vec3 position, bool liesBelow);
};

// A marker with a timer, which keeps its size on the screen and bounces when it comes or changes.
class MapBadge : public MapMarker {
 public:
  enum class Motion : std::int32_t { Stop = 0, Appear = 1, Click = 2 };

 protected:
  // In Unix seconds; both 0 for none.
  struct Period {
    std::uint64_t Start = 0, Complete = 0;
    std::uint64_t Remaining() const;
    float Progress() const;  // from 0 to 1; one of no length is over
  };

  void Present(Motion motion);
  void KeepSize();
  void OnHidden() override { bounce_.cancel(); }

  Period period_;

 private:
  float motionFactor_ = 1;
  TweenHandle bounce_;
};

}  // namespace talvora

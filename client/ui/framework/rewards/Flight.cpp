/*
 * Moves a picture in fixed steps: Launch sets a velocity, then each Steer bends it, adds pull and
 * shifts the picture. Velocity is in flight units per second, so PixelsPerUnit converts to and
 * from positions.
 */
#include "client/ui/framework/rewards/Flight.hpp"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/app/App.hpp"
#include "engine/ui/UiSystem.hpp"

namespace talvora {
namespace {

constexpr float FullSteeringAfter = 2;  // seconds

float PixelsPerUnit() { return UiSystem::current().screen().y / 10; }

Vec2 Rotated(Vec2 vector, float radians) {
  return vector * std::cos(radians) + Vec2(-vector.y, vector.x) * std::sin(radians);
}

}  // namespace

Vec2 Flight::VectorTo(const Object& picture, Vec3 target) {
  return Vec2(target - picture.position()) / PixelsPerUnit();
}
float Flight::StepLength() const { return glm::length(velocity_) * Time::FixedStep; }

void Flight::Launch(Vec2 way, float push) {
  // Turned 90 to 270 degrees from the way, the velocity has no part that points at the target.
  const float angle = std::atan2(way.y, way.x) + glm::radians(App::current().random().range(90.0f, 270.0f));
  velocity_ = Rotated({push * Time::FixedStep, 0}, angle);
}

void Flight::Steer(Object& picture, Vec2 way, float seconds) {
  // The signed angle from the way to the velocity. For small angles, `turn` below points back
  // towards the way.
  const float offCourse = std::atan2(way.x * velocity_.y - way.y * velocity_.x, glm::dot(way, velocity_));
  const float share = std::min(seconds / FullSteeringAfter, 1.0f);
  const Vec2 turn = (velocity_ - Rotated(velocity_, offCourse * share)) * steering_;
  // `way` must not be zero, or this divides by zero. UIItem::Steer stops before that, at Near.
  velocity_ += (turn + way / glm::length(way) * (pull_ * seconds)) * Time::FixedStep;
  picture.setPosition(picture.position() + Vec3(velocity_ * (Time::FixedStep * PixelsPerUnit()), 0));
}

}  // namespace talvora

/*
 * Keeps a list per world of the enabled clouds, finds the cloud over a point and animates single
 * clouds. Enabling and disabling the component maintain the list, so an area is uncovered when its
 * cloud's object is deactivated, which is how both ways of clearing end. Lifting and lowering work
 * from the position recorded in onStart and do nothing without it.
 */
#include "client/world/objects/WorldBush.hpp"

#include <algorithm>
#include <glm/common.hpp>
#include <limits>

#include "client/state/rules/checks/Bushes.hpp"
#include "engine/flow/Tween.hpp"
#include "engine/nav/NavObstacle.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/visual/renderers/Renderer.hpp"

namespace talvora {
namespace {

constexpr float HighlightHeight = 10, FloatSeconds = 3, FadeSeconds = 1;
constexpr Colour Glow{1, 0.96f, 0.82f};

struct UnclearedClouds {
  std::vector<WorldBush*> all;
};

}  // namespace

const std::vector<WorldBush*>& WorldBush::GetUnclearedClouds() {
  return World::current().service<UnclearedClouds>().all;
}

const WorldBush* WorldBush::FindCloudAt(Vec3 point) {
  const auto found = std::ranges::find_if(GetUnclearedClouds(), [point](const WorldBush* cloud) {
    const Vec3 away = glm::abs(point - cloud->object().position());
    // The covered area is a square and height is ignored. With a radius of 10, a point 9 away in
    // both x and z is covered, but a point exactly 10 away in x is not.
    return std::max(away.x, away.z) < cloud->GetRadius();
  });
  return found == GetUnclearedClouds().end() ? nullptr : *found;
}

Vec3 WorldBush::MoveInFrontOfClouds(Vec3 point) {
  constexpr float Clearance = 5;  // distance from the cloud, which would otherwise cover part of the cart
  // The new point may lie under another cloud, so the search repeats. A cloud at z 40 with radius
  // 10 moves the point to z 25. Since z falls with each step, no cloud is met twice and the loop
  // ends.
  while (const WorldBush* cloud = FindCloudAt(point))
    point.z = cloud->object().position().z - cloud->GetRadius() - Clearance;
  return point;
}

void WorldBush::onEnabled() { world().service<UnclearedClouds>().all.push_back(this); }

void WorldBush::onDisabled() { std::erase(world().service<UnclearedClouds>().all, this); }

void WorldBush::onStart() {
  if (Actions::IsCloudOpen(Id)) return ClearImmediately();
  restingPosition_ = object().position();
  // Don't let the obstacles follow the floating cloud, because each movement would rebuild the navigation mesh.
  for (NavObstacle* obstacle : object().getAllInChildren<NavObstacle>(true))
    obstacle->carvingMoveThreshold = std::numeric_limits<float>::max();
}

float WorldBush::GetRadius() const {
  if (radius_) return *radius_;
  const auto* wall = object().getInChildren<NavObstacle>(true);
  // A missing wall is cached as 0 too, and a radius of 0 covers nothing. Don't ask for the radius
  // before the wall exists.
  radius_ = wall ? wall->size.x / 2 : 0;
  return *radius_;
}

void WorldBush::Highlight() { RaiseAndTint(HighlightHeight, Glow); }

void WorldBush::Normalize() { RaiseAndTint(0, {}); }

void WorldBush::RaiseAndTint(float height, Colour tint) {
  if (!object().isActiveSelf() || !restingPosition_) return;
  Tint(tint);
  Tweens& tweens = world().service<Tweens>();
  // A lift that is still running would compete with the new movement. The target is based on the
  // resting position, so repeated calls don't add up.
  tweens.cancel(object());
  tweens.play(object(), Tween::moveTo(object(), *restingPosition_ + Up * height, FloatSeconds).with(Ease::OutElastic));
}

void WorldBush::ClearSmooth() {
  if (!object().isActive()) return;
  for (Collider* collider : object().getAllInChildren<Collider>()) collider->setEnabled(false);
  start(*this, FadeOut());
}

Routine WorldBush::FadeOut() {
  // With frames of 0.25 s, alpha goes through 0.75, 0.5 and 0.25, and then the cloud is
  // deactivated.
  for (float elapsed = world().time().delta; elapsed < FadeSeconds; elapsed += world().time().delta) {
    Tint(Colour().withAlpha(1 - elapsed / FadeSeconds));
    co_await nextFrame();
  }
  ClearImmediately();
}

void WorldBush::Tint(Colour tint) const {
  for (Renderer* renderer : object().getAllInChildren<Renderer>(true)) renderer->setTint(tint);
}

}  // namespace talvora

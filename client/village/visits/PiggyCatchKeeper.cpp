/*
 * CreateObjects places one piggy on the sea at a random spot from a data file, if the player may
 * catch one. onUpdate then checks each frame whether it has left the screen, and opens, updates or
 * closes the arrow. ObjectPiggyCatch links the two: once it is empty, the arrow closes on the next
 * update.
 */
#include "client/village/visits/PiggyCatchKeeper.hpp"

#include <array>
#include <nlohmann/json.hpp>

#include "client/actions/social/Visits.hpp"
#include "client/foundation/assets/AssetManager.hpp"
#include "client/foundation/assets/JsonAsset.hpp"
#include "client/foundation/helpers/RandomUtils.hpp"
#include "client/ui/home/overlays/UIPiggyDirection.hpp"
#include "client/village/map/Map.hpp"
#include "client/village/visits/PiggyCatch.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora::Village {
namespace {

constexpr std::array PiggyCatchResources{"Character/Piggy/PIG_Idler_Boat", "Character/Piggy/PIG_Idler_Surfer"};

}  // namespace

// Viewport coordinates run from 0 to 1 on the screen, and each side has its own margin. For
// example, x = 1.02 still counts as visible, but 1.04 doesn't.
bool PiggyCatchKeeper::IsOffScreen(Vec2 point) {
  return point.y > 1.05f || point.y < -0.15f || point.x < -0.03f || point.x > 1.03f;
}

void PiggyCatchKeeper::LoadPiggyCatchPositions() {
  // The file is read once and kept. If it gave no positions, the next call tries again.
  if (!positions_.empty()) return;
  const auto file = LoadJsonAsset("Data/VillagePiggyCatchPositions");
  if (!file.contains("positions")) return;
  for (const auto& spot : file["positions"]) positions_.emplace_back(spot.value("x", 0.0f), spot.value("y", 0.0f));
}

void PiggyCatchKeeper::CreateObjects() {
  if (!Actions::CanCatchPiggy()) return;
  LoadPiggyCatchPositions();
  if (positions_.empty()) return;
  Object& sea = *Map::Instance().ObjectSea;
  // Converts cells to world units. The y of the spot becomes the world's z.
  const Vec2 spot = RandomUtils::Random(positions_) * float{Ground::CellSize};
  ObjectPiggyCatch =
      AssetManager::Instance().Instantiate(RandomUtils::Random(PiggyCatchResources), &sea,
                                           {spot.x, sea.position().y, spot.y}, fromEuler({0, 180, 0}), false);
  if (ObjectPiggyCatch) ObjectPiggyCatch->getOrAdd<PiggyCatch>().Init();
}

void PiggyCatchKeeper::ClearObjects() {
  if (const Ref<Object> piggy = std::exchange(ObjectPiggyCatch, {})) piggy->destroy();
}

void PiggyCatchKeeper::onUpdate() {
  const Camera* camera = ObjectPiggyCatch ? Camera::main(world()) : nullptr;
  // Stores the new state and returns that of the last frame, so an existing arrow is looked up
  // only if one was wanted before.
  const bool wasPointing =
      std::exchange(isPointing_, camera && IsOffScreen(Vec2(camera->toViewport(ObjectPiggyCatch->position()))));
  UIPiggyDirection* arrow = wasPointing ? UIPiggyDirection::Shown() : nullptr;
  if (!isPointing_) {
    if (arrow) arrow->Close();
    return;
  }
  // Covers both the first frame off the screen and an arrow that has been closed in the meantime.
  if (!arrow) {
    arrow = &UIPiggyDirection::Open();
    arrow->object().setSiblingIndex(0);  // draws the arrow behind open screens
  }
  arrow->Init(*ObjectPiggyCatch);
}

}  // namespace talvora::Village

/*
 * Plays a scripted scene in which the creature runs from its bush to the tower and vanishes.
 * PlayScene is the script: it moves the camera, shows dialogues and waits for each step before the
 * next. RunToTower is one of those steps and handles the path and the animation. Touches are
 * blocked during the camera move and the run, but not while the player has something to read or
 * close.
 */
#include "client/village/bushes/Ent.hpp"

#include "client/foundation/GameConst.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/fx/behaviours/ParticleControls.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/home/overlays/UIBushInfo.hpp"
#include "client/ui/scenes/ways/BuildingScreens.hpp"
#include "client/village/input/CameraController.hpp"
#include "client/village/kinds/BuildingDungeon.hpp"
#include "client/village/map/Map.hpp"
#include "client/village/objects/AnimatorHashes.hpp"
#include "client/village/objects/Model.hpp"
#include "engine/flow/Tween.hpp"

namespace talvora::Village {
namespace {

// Returns at once if there is no dialogue screen, so the scene goes on without the line. The key
// is taken by value, so that the routine owns it while it is suspended.
Routine ShowDialog(std::int32_t npcId, std::string textKey, IDialogue::Face face) {
  auto* dialogue = Destinations::Find<IDialogue>("UIDialogue");
  if (!dialogue) co_return;
  const Future<> hasEnded;
  dialogue->ShowLine(npcId, face, TextOf(textKey), hasEnded.resolver());
  co_await hasEnded;
}

}  // namespace

Routine Ent::PlayScene() {
  using GameConst::Village::NpcIdBird, GameConst::Village::NpcIdPiggy;
  using Face = IDialogue::Face;
  CameraController& camera = *Map::Instance().MapCamera;
  {
    // The block ends with this scope. The player must be able to touch the screen again to close
    // the popup that the loop below waits for.
    const auto blocked = UIManager::Instance().BlockTouches();
    co_await forSeconds(0.8f);
    camera.SetFocusTarget(&object(), 200);
    co_await forSeconds(3);
  }
  // Wait until the level-up popup is closed. It may have opened when the bush was cleared.
  while (UIManager::Instance().IsAnythingOpen()) co_await nextFrame();
  co_await ShowDialog(NpcIdPiggy, "MASTERDATA_TUTORIAL_TALK_22_00_01", Face::Fuming);
  co_await RunToTower();
  co_await ShowDialog(NpcIdBird, "MASTERDATA_TUTORIAL_TALK_22_00_05", Face::Fuming);
  co_await ShowDialog(NpcIdBird, "MASTERDATA_TUTORIAL_TALK_22_00_06", Face::Default);
  UIBushInfo::Open(UIShow::AsPopup()).Init(GameConst::Village::BushId);
  while (UIBushInfo::Shown()) co_await nextFrame();
  camera.ReturnFocus();
  // Comes last, because this routine belongs to the object it destroys.
  object().destroy();
}

Routine Ent::RunToTower() {
  const auto blocked = UIManager::Instance().BlockTouches();
  Animator* animator = object().getOrAdd<Model>().AnimatorMain();
  // Null if the building is missing or of another kind. The run then takes place without the
  // effect at the gate.
  const auto* tower =
      dynamic_cast<BuildingDungeon*>(Map::Instance().GetVillageBuilding(GameConst::Village::BuildingDungeonId));
  const Ref<Object> gate = tower ? tower->ObjectEffect : nullptr;
  if (gate) gate->setActive(true);

  // The path begins where the creature stands, so three waypoints make a path of four points.
  std::vector<Vec3> path{object().position()};
  path.insert(path.end(), Waypoints.begin(), Waypoints.end());
  if (animator) animator->setBool(AnimatorHashes::BoolIsRun, true);
  const TweenHandle run = world().service<Tweens>().play(
      object(), Tween::moveAlong(object(), CurvedPath(std::move(path)), Duration).with(Ease::Linear));
  co_await run;

  // The wait is set up before the jump is triggered, so that the end of the jump isn't missed.
  const Future<> hasJumped = WaitForStateEnd(animator);
  if (animator) animator->setBool(AnimatorHashes::BoolIsJump, true);
  if (gate) gate->add<ParticleSystemAutoDeactive>();
  co_await hasJumped;
}

}  // namespace talvora::Village

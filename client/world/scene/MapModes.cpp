// Switches a map between normal, battle and dungeon mode.
#include "client/battle/ui/UIBattleController.hpp"
#include "client/carts/Cart.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/state/map/MapState.hpp"
#include "client/ui/account/UITitle.hpp"
#include "client/ui/community/chat/UIInGameNotice.hpp"
#include "client/ui/framework/core/BackButtonManager.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/home/hud/UIMain.hpp"
#include "client/ui/scenes/IFriendCartPanel.hpp"
#include "client/world/scene/FriendCartVisits.hpp"
#include "client/world/scene/MapManager.hpp"
#include "client/world/stage/IMapGroup.hpp"
#include "client/world/stage/MapCameraControlManager.hpp"
#include "client/world/stage/MapCameraManager.hpp"
#include "client/world/stage/MapStage.hpp"
#include "engine/anim/Animator.hpp"
#include "engine/flow/Tween.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {
namespace {

using CameraTarget = MapCameraControlManager::Target;

// The offsets move the camera's focus in front of the monsters, to leave room for the birds. The dungeon's camera is
// less tilted and needs a larger offset. The leash is the maximum distance from the monsters to which the player can
// drag the view.
constexpr float BattleOffset = 6, DungeonOffset = 38, BattleLeash = 70;
constexpr float RoamingFieldOfView = 20;
constexpr float DungeonFieldOfView = 10;  // small, because the dungeon's camera is far away
constexpr float FadeSeconds = 0.5f;

// Returns a field of view that shows the camp's whole range on the battle screen.
float FieldOfViewFor(const IMapGroup& camp) { return std::min(6 + camp.GetRangeRadius() / 2, RoamingFieldOfView); }

void SetFieldOfView(float fieldOfView, float seconds = 0) {
  const Ref<Camera> lens = Camera::main(World::current());
  if (!lens) return;
  Tweens& tweens = lens->world().service<Tweens>();
  tweens.cancel(lens->object());
  const auto set = [lens](float degrees) { lens->fieldOfView = degrees; };
  if (seconds <= 0) return set(fieldOfView);
  tweens.play(lens->object(), Tween::value(lens->fieldOfView, fieldOfView, seconds, set).with(Ease::OutQuad));
}

template <class Row>
MapCameraControlManager::ScrollLimits ScrollLimitsOf(const Row& row) {
  if (!row) return {};
  return {row->GetCameraScrollLimitDepthLeft(), row->GetCameraScrollLimitDepthRight(),
          row->GetCameraScrollLimitDepthTop(), row->GetCameraScrollLimitDepthBottom()};
}

std::int32_t CurrentMapId() { return Maps().GetCurrentMapId(); }
UIFade GetDimFade() { return {UIManager::Instance().AnimationCurvePopDim, FadeSeconds}; }

void PrepareSceneForFight(MapMode mode) {
  MapStage::Instance().Mode = mode;
  if (Cart* cart = Cart::Instance()) cart->SetBattleMode();
  UIManager::Instance().DeactivateUI(IFriendCartPanel::ScreenName);
  UIManager::Instance().DeactivateUI<UIInGameNotice>();  // because the banner would cover the fighters
}

// Lets the camera follow the boss during its entrance, and then fades to black.
Routine PlayBossIntro(Ref<Object> group, Ref<Object> boss) {
  const Ref<Animator> animator = boss->getInChildren<Animator>();
  const Ref<Object> point = boss->descendant("Link_Camera_Point"), target = boss->descendant("Link_Camera_Target");
  const Camera* lens = Camera::main(boss->world());
  if (animator) animator->speed = 1;
  const auto isEntering = [animator, point, target] {
    if (!animator || !point || !target) return false;
    const StateInfo state = animator->currentState();
    return state.is("Base Layer.introscene") && state.normalizedTime < 1 - FadeSeconds / state.length;
  };
  if (!lens || !isEntering()) co_return;

  UIManager& ui = UIManager::Instance();
  const Ref<Object> camera = lens->object(), holder = camera->parent();
  group->get<IMapGroup>()->ShowBossName(true);
  camera->setParent(point.get(), false);
  camera->setLocalPosition(Vec3(0));
  ui.HideDim(GetDimFade());
  while (isEntering()) {
    camera->setRotation(lookAlong(target->position() - camera->position()));
    co_await nextFrame();
  }
  ui.ShowDim(UIDimType::BlackOut, Layer::Loading, GetDimFade());
  co_await forSeconds(FadeSeconds);
  group->get<IMapGroup>()->ShowBossName(false);
  camera->setParent(holder.get());
  camera->setLocalScale(Vec3(1));
}

}  // namespace

void MapManager::SetNormalMode() {
  const Mode before = std::exchange(MapStage::Instance().Mode, Mode::Normal);
  Cart* cart = Cart::Instance();
  if (cart) cart->SetNormalMode();
  if (FriendCart* visitor = visits_->GetCart()) visitor->ShowPanel();

  MapCameraControlManager& camera = MapCameraControlManager::Instance();
  const Vec3 focus = cart ? cart->GetPosition() : Vec3(0.5f, 0, 0.5f) * GetMapSize();
  camera.Init(CameraTarget::FreeMove, nullptr, focus, Vec3(0), ScrollLimitsOf(MapRows().GetMap(CurrentMapId())));
  camera.MoveUnlock();
  SetFieldOfView(RoamingFieldOfView, before == Mode::Battle ? FadeSeconds : 0);
  if (before == Mode::Battle) UIInGameNotice::Open();
  if (auto* display = UIBattleController::Find()) display->Hide();
  // Don't reopen the main display if it is already shown, or it would cover a chat that was opened during the fight.
  UIMain* main = UIMain::Shown();
  (main ? *main : UIMain::Open()).SetMode(UIMain::Mode::World);
  // Hide the main display behind the title screen. It is shown together with the map's other screens when the title
  // ends.
  if (UITitle::Shown()) UIManager::Instance().DeactivateUI<UIMain>();
}

void MapManager::SetBattleMode(IMapGroup& target) {
  PrepareSceneForFight(Mode::Battle);
  const Vec3 place = target.GetGroupObject().position();
  MapCameraControlManager& camera = MapCameraControlManager::Instance();
  camera.SetTarget(CameraTarget::MonsterGroup, nullptr, place, MoveTowardsCamera(Vec3(0), BattleOffset));
  camera.MoveLock(place, BattleLeash);
  SetFieldOfView(FieldOfViewFor(target), FadeSeconds);
  target.ShowBattle();
  UIMain::Open().SetMode(UIMain::Mode::Battle);
}

void MapManager::SetDungeonBattleMode(IMapGroup& target) {
  PrepareSceneForFight(Mode::Dungeon);
  Object& group = target.GetGroupObject();
  MapCameraControlManager::Instance().SetTarget(CameraTarget::DungeonMonsterGroup, nullptr, group.position());
  UIMain::Open().HideImmediately();
  start(*this, WaitForDungeonIntro(group));
}

Routine MapManager::WaitForDungeonIntro(Ref<Object> target) {
  UIManager& ui = UIManager::Instance();
  ui.DeactivateUI<UILoading>();
  ui.ShowDim(UIDimType::BlackOut);
  if (Object* boss = target->get<IMapGroup>()->PrepareBossIntro()) co_await PlayBossIntro(target, boss);

  BackButtonManager::Instance().SetActivate(true);
  MapCameraManager::Instance().Init(true);
  MapCameraManager::Instance().Start();
  SetFieldOfView(DungeonFieldOfView);
  MapCameraControlManager& camera = MapCameraControlManager::Instance();
  camera.Init(CameraTarget::DungeonMonsterGroup, nullptr, target->position(), MoveTowardsCamera(Vec3(0), DungeonOffset),
              ScrollLimitsOf(DungeonRows().GetDungeon(CurrentMapId())));
  camera.MoveLock(target->position(), BattleLeash);
  IMapGroup& group = *target->get<IMapGroup>();
  group.StartDungeonFight();
  group.ShowBattle();
  UIMain::Open().SetMode(UIMain::Mode::Battle);
  ui.HideDim(GetDimFade());
}

}  // namespace talvora

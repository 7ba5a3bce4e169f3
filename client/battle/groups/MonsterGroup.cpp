/*
 * Runs one camp of monsters on the map, with the birds that fight them, the chest, the prison and
 * the map icon. Init() looks up the camp's record and row, ties the layout's monsters to that row,
 * and calls Refresh(), which clears what was shown before and rebuilds it from the record's state.
 * A dungeon skips that state and goes straight into battle. After Init(), `record_` and `row_` are
 * either both set or both null, and without them the camp shows no icon, chest or birds.
 */
#include "client/battle/groups/MonsterGroup.hpp"

#include "client/battle/Shorthands.hpp"
#include "client/battle/fighters/Monster.hpp"
#include "client/battle/fighters/skills/HitShapes.hpp"
#include "client/battle/groups/BattleEvidence.hpp"
#include "client/battle/groups/BattleManager.hpp"
#include "client/battle/groups/PiggyPrison.hpp"
#include "client/battle/groups/TreasureBox.hpp"
#include "client/foundation/helpers/UniqueId.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/home/markers/UIMapIcon.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/world/stage/MapNames.hpp"
#include "client/world/stage/MapStage.hpp"
#include "engine/app/App.hpp"
#include "engine/flow/DelayedCalls.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {
namespace {

constexpr int FirstAvoidancePriority = 50;
constexpr float ChestIconHeight = 20;

// Returns a random position for a bird that waits near the chest, relative to the camp's centre.
Vec3 RandomWaitingPosition() {
  constexpr float Nearest = 6, Farthest = 20;
  Random& random = App::current().random();
  // Draws from a square and tries again outside the ring, which spreads the places evenly. The
  // ring covers about 1144 of the square's 1600 units, so roughly 7 of 10 draws succeed. The
  // minimum distance also ensures that a bird has a direction in which to face the chest.
  for (;;) {
    const Vec3 place{random.range(-Farthest, Farthest), 0, random.range(-Farthest, Farthest)};
    if (const float distance = glm::length(place); distance >= Nearest && distance <= Farthest) return place;
  }
}

}  // namespace

MonsterGroup::MonsterGroup() : evidence_(std::make_unique<BattleEvidence>()) {}
MonsterGroup::~MonsterGroup() = default;

void MonsterGroup::InitFromLayout(std::int32_t masterId, std::int64_t uniqueId, std::vector<Vec3> wayPoints) {
  Id = masterId;
  UniqueId = uniqueId;
  // Must come before the move below, after which `wayPoints` no longer has a reliable content.
  IsPatrol = !wayPoints.empty();
  WayPoints = std::move(wayPoints);
  Init();
}

void MonsterGroup::Init() {
  record_ = Battlefield().GetMapObjectMonsterGroup(UniqueId);
  row_ = record_ ? MonsterRows().GetMonsterGroup(Id, Level()) : nullptr;
  // Lets a check of one pointer stand for both. ShowMapIcon() tests only `record_` before it reads
  // `row_`.
  if (!row_) record_ = nullptr;
  isInDungeon_ = Maps().IsCurrentMapDungeon();
  rangeMark_ = object().child(RangeMarkName);
  prison_ = object().getInChildren<PiggyPrison>(true);
  hpRegenDateTime_ = Timer::GetUtcDateTime();
  // Must run before Refresh(), which goes through the list of monsters that this fills.
  InitMonsters();
  AddTriggerIfMissing();
  SetPause(false);
  Refresh();
}

// Collects the monsters of the current level, and hides the layout's other monsters.
void MonsterGroup::InitMonsters() {
  FighterList& monsters = GetMonsterList();
  monsters.clear();
  boss_ = nullptr;
  int priority = FirstAvoidancePriority, met = 0;
  for (Monster* monster : object().getAllInChildren<Monster>(true)) {
    // Counts the monsters that are skipped below as well, so that a monster's place in the layout
    // matches its place in the row. With 5 monsters in the layout and 3 ids in the row, places 0
    // to 2 are used and 3 and 4 are hidden. Without a row, the whole layout is hidden.
    const std::int32_t index = met++;
    if (!row_ || index >= row_->GetMonsterIdCount()) {
      monster->object().name = "NotThisLevel";
      monster->Disappear();
      continue;
    }
    if (const auto* id = monster->object().get<talvora::UniqueId>()) {
      monster->object().setActive(true);
      monster->Id = row_->GetMonsterId(index);
      // A monster whose Init() fails stays out of the list, so the rest of the group doesn't deal
      // with it.
      if (!monster->Init(UniqueId, id->uniqueId)) continue;
      // Gives the agents different priorities: 50, 49, 48 and so on.
      if (auto* agent = monster->object().get<NavAgent>()) agent->avoidancePriority = priority--;
    }
    monsters.push_back(monster);
    if (IsBossTier(monster->GetTier())) boss_ = monster;
  }
}

void MonsterGroup::AddTriggerIfMissing() {
  object().layer = Layers::number("IgnoreRaycast");  // or it would intercept taps and dropped birds
  // Keeps an existing collider, so that calling Init() again doesn't add a second one.
  if (!row_ || object().get<Collider>()) return;
  Collider& trigger = object().add<Collider>();
  trigger.shape = ColliderShape::Sphere;
  trigger.radius = static_cast<float>(row_->GetCollider());
  trigger.isTrigger = true;
}

// Returns plain pointers without the empty entries. The cast requires that the monster list
// contains nothing but Monster objects.
std::vector<Monster*> MonsterGroup::Monsters() const {
  std::vector<Monster*> monsters;
  for (const auto& fighter : GetMonsterList())
    if (fighter) monsters.push_back(static_cast<Monster*>(fighter.get()));
  return monsters;
}

void MonsterGroup::Refresh() {
  // Empties the member first and loops over the old list, so that changes to the unit list can't
  // disturb the loop while the birds disappear.
  for (const auto& bird : std::exchange(GetUnitList(), {}))
    if (bird) bird->Disappear();
  TotalMonsterHpChange = TotalUnitHpChange = 0;
  *evidence_ = {};
  RemoveTreasureBox();
  HideMapIcon();
  if (!record_) return;

  ShowPiggyPrison();
  if (isInDungeon_) {
    // Registers the monsters before the fight, because AddVerifySkill() ignores the damage of
    // monsters it doesn't know.
    for (const Monster* monster : Monsters()) evidence_->AddVerifyBattleMonster(monster->Id, monster->GetMaxHp());
    SetMode(Mode::Battle);
    return HideMonsterName();
  }
  const State state = GetState();
  const bool isBeaten = state == State::BattleComplete || state == State::Regen;
  if (state == State::Battle) ResumeFight();
  if (isBeaten) ShowDefeatedState();
  // Must come before UpdateMapIcon(), which shows the icon of a beaten camp only in the mode
  // Disappear.
  SetMode(isBeaten ? Mode::Disappear : Mode::Normal);
  ShowMonsterName();
  UpdateMapIcon();
}

void MonsterGroup::ResumeFight() {
  knowsFight_ = true;
  for (Monster* monster : Monsters()) {
    if (monster->GetHp() >= 1) {
      monster->Init(UniqueId, monster->UniqueId);  // applies the changed record
      evidence_->AddVerifyBattleMonster(monster->Id, monster->GetMaxHp());
    } else {
      monster->SetDeadState();
    }
  }
  const auto* birds = Battlefield().GetMapObjectUnitList(UniqueId);
  if (!birds) return;
  for (const auto& bird : *birds) {
    // Birds that have fallen remain in the record, but don't return to the field.
    if (bird->Hp < 1) continue;
    DeployUnit(*bird);
    evidence_->AddVerifyBattleUnit(bird->Id, bird->MaxHp);
  }
}

void MonsterGroup::ShowDefeatedState() {
  for (Monster* monster : Monsters()) monster->SetDeadState();
  // While the camp regrows, there is neither a chest nor a prison, and no birds wait. The rest of
  // this function is for a victory whose chest hasn't been collected.
  if (GetState() == State::Regen) return HidePiggyPrison();

  DropTreasureBox(false);
  const auto* birds = Battlefield().GetMapObjectUnitList(UniqueId);
  if (!birds) return;
  for (const auto& bird : *birds) {
    if (bird->Hp < 1) continue;
    const Vec3 offset = RandomWaitingPosition();
    // Writes to the bird's record itself, so the waiting place replaces the position from the
    // fight. The rotation uses `-offset`, which points from the bird back to the centre: a bird at
    // (0, 0, 10) looks along (0, 0, -10).
    bird->Position = object().position() + offset;
    bird->Rotation = {0, yawOf(-offset), 0};
    DeployUnit(*bird);
  }
}

void MonsterGroup::RestoreMonsters(bool showsNames) {
  for (Monster* monster : Monsters()) monster->BattleRegen(showsNames);
  TotalMonsterHpChange = TotalUnitHpChange = 0;
}

void MonsterGroup::SetPause(bool isPaused) {
  isPaused_ = isPaused;
  PauseFighters(isPaused);
}

void MonsterGroup::SetMode(Mode mode) {
  mode_ = mode;
  for (const FighterList* side : {&GetMonsterList(), &GetUnitList()}) {
    for (const auto& fighter : *side) {
      if (!fighter) continue;
      // Dead monsters stay in the list, so the mode alone doesn't decide who gets a gauge.
      mode == Mode::Battle && fighter->GetHp() > 0 ? fighter->ShowHpGauge() : fighter->HideHpGauge();
    }
  }
}

bool MonsterGroup::IsCurrentTarget() const { return BattleManager::Instance().GetTargetMonsterGroup() == this; }

float MonsterGroup::GetRangeRadius() const {
  constexpr float ScalePerRadius = 2.5f;
  // A mark with a scale of 25 stands for a radius of 10. Without a mark the radius is 0, and
  // GetEdgePoint() returns the centre.
  return rangeMark_ ? rangeMark_->scale().x / ScalePerRadius : 0;
}

// Uses only the direction of `point`, not its distance. With a radius of 10 and the centre at the
// origin, (3, 0, 0) and (30, 0, 0) both give (10, 0, 0).
Vec3 MonsterGroup::GetEdgePoint(Vec3 point) const {
  const Vec3 centre = object().position();
  return centre + fromEuler({0, yawOf(point - centre), 0}) * Forward * GetRangeRadius();
}

// Keeps birds from being dropped into a pond or under a cloud. They couldn't reach a monster from there, and the fight
// would never end.
Vec3 MonsterGroup::FindNearestWalkablePoint(Vec3 point) const {
  constexpr float Step = 1;  // distance that a bird can cross without a path
  const NavMesh& mesh = world().service<NavMesh>();
  const auto start = mesh.findNearest(object().position(), GetRangeRadius());
  // The search reaches across the whole camp. For a point 12 away from the centre and a radius of
  // 10, it extends 22, which is the distance to the opposite edge.
  const auto goal = mesh.findNearest(point, glm::distance(object().position(), point) + GetRangeRadius());
  NavPath path;
  // Without a path there is nothing better to offer, so the point stays as it is.
  if (!start || !goal || !mesh.findPath(*start, *goal, NavAreas::All, path) || path.corners.empty()) return point;
  // The path runs from the centre towards the point, so its last corner is the closest place that
  // can be reached from the camp. If the gap is at most `Step`, the exact point is kept.
  return GroundDistanceSquared(path.corners.back(), point) <= Step * Step ? point : path.corners.back();
}

void MonsterGroup::onTriggerEnter(Collider& other) {
  if (other.object().tag != MapTags::Cart) return;
  // Set before UpdateMapIcon(), which shows nothing without it. It is also set for an inactive
  // cart, so that a later update can show the icon.
  isCartInTriggerRange_ = true;
  if (other.object().isActive()) UpdateMapIcon();
}

void MonsterGroup::onTriggerExit(Collider& other) {
  if (other.object().tag != MapTags::Cart) return;
  isCartInTriggerRange_ = false;
  HideMapIcon();
}

// After a victory, only shows the icon when the chest has landed. Otherwise, only shows it if the cart can carry birds.
void MonsterGroup::UpdateMapIcon() {
  const bool isWon = GetState() == State::BattleComplete;
  // Keeps a cart that arrives while the delayed call is still due from bringing up the icon early.
  if (isWon && (mode_ != Mode::Disappear || world().service<DelayedCalls>().isPending(*this, "UpdateMapIcon"))) return;
  const auto* cart = Carts().GetCart();
  // Collecting a chest needs no birds, so the cart's space doesn't matter after a victory.
  if (!isCartInTriggerRange_ || isInDungeon_ || !cart || (!isWon && cart->GetTotalSpaceForUnits() < 1)) return;
  if (Buildings().IsCompleteBuild(BuildingType::BirdCamp)) ShowMapIcon();
}

void MonsterGroup::ShowMapIcon() {
  if (!record_ || GetState() == State::DungeonRegen) return;
  // Reuses an icon that is already shown, and Init() below gives it the current look.
  if (!icon_) icon_ = MapMarker::Spawn<UIMapIcon>();
  if (!icon_) return;

  const bool isWon = GetState() == State::BattleComplete, regrows = GetState() == State::Regen;
  const float height = isWon ? ChestIconHeight : static_cast<float>(row_->GetIconDistance());
  using Look = UIMapIcon::State;
  const Look look = isWon ? Look::Complete : regrows ? Look::Regen : Look::Ready;
  icon_->object().setPosition(object().position() + Up * height);
  icon_->Init(Id, UniqueId, UIMapIcon::Sort::Battle, look, regrows ? record_->GetRegenStartTime() : 0,
              regrows ? record_->GetRegenFinishTime() : 0, {this, &MonsterGroup::CallbackClickMapIcon},
              UIMapIcon::Motion::Appear);
}

void MonsterGroup::HideMapIcon() { ReturnToPool(icon_); }

void MonsterGroup::CallbackClickMapIcon() {
  // Reads the state at the time of the tap, as it may have changed since the icon appeared. During
  // Regen, a tap does nothing.
  const State state = GetState();
  if (state == State::BattleComplete) return CollectChest();
  if ((state == State::Idle || state == State::Battle) && GetAliveMonsterCount() > 0) OnBattle();
}

void MonsterGroup::ShowMonsterName() {
  for (Monster* monster : Monsters())
    if (!monster->IsDead()) monster->ShowName();
}

void MonsterGroup::HideMonsterName() {
  for (Monster* monster : Monsters()) monster->HideName();
}

void MonsterGroup::AnignMonsterHp() {
  for (Monster* monster : Monsters()) monster->AlignHpGauge();
}

void MonsterGroup::ShowPiggyPrison() {
  if (!prison_) return;
  prison_->object().setActive(true);
  prison_->SetState(PiggyPrison::State::Idle);
}

void MonsterGroup::HidePiggyPrison() {
  if (prison_) prison_->object().setActive(false);
}

void MonsterGroup::DropTreasureBox(bool playSound) {
  RemoveTreasureBox();
  treasureBox_ = SpawnFromPool("Battle/TreasureBox");
  if (!treasureBox_) return;
  treasureBox_->setParent(&object());  // so that it is destroyed with the map
  treasureBox_->setPosition(object().position());
  if (const Camera* camera = Camera::main(world())) {
    Vec3 angles = toEuler(treasureBox_->rotation());
    // Replaces only the yaw, so that the chest is lined up with the camera's view and keeps its
    // own tilt.
    angles.y = yawOf(camera->object().forward());
    treasureBox_->setRotation(fromEuler(angles));
  }
  if (playSound) PlayClip(SoundClip::EffectUiSmallPopupClose);
}

void MonsterGroup::RemoveTreasureBox() {
  // Clears the member before destroying the chest, so that a repeated call finds nothing to do.
  if (const auto chest = std::exchange(treasureBox_, nullptr)) chest->destroy();
}

}  // namespace talvora

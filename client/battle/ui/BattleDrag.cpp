/*
 * Lets the player drag a bird from the bar onto the map, either to drop it there or to aim its
 * driver's skill; IsAiming() decides which. OnLeaveBar() starts the drag, OnDragElement() moves
 * the bird's picture and the aim mark, and OnEndDragElement() passes a world position to onDrop_
 * if the target is valid. Release() clears the picture and the mark, and runs before a new drag,
 * at the end of one and on cancelling.
 */
#include "client/battle/ui/BattleDrag.hpp"

#include "client/battle/Shorthands.hpp"
#include "client/battle/groups/BattleManager.hpp"
#include "client/battle/groups/MonsterGroup.hpp"
#include "client/battle/ui/UIBattleControllerUnitElement.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/ui/training/birds/BirdKinds.hpp"
#include "client/world/stage/MapNames.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/ui/UiSystem.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/visual/Camera.hpp"
#include "engine/visual/renderers/Particles.hpp"

namespace talvora {
namespace {

constexpr float RangeScaleCorrectionValue = 1.5f;

bool IsAiming() { return BattleManager::Instance().GetMode() == BattleManager::Mode::Skill; }

// Returns a point slightly above the finger, which would otherwise hide the bird.
Vec2 PointAboveFinger(Vec2 finger) { return finger + Vec2(0, 0.03f * World::current().service<Viewport>().size.x); }

// The range mark of a camp counts as ground, so a ray that meets it still gives a landing point.
bool IsGround(const Object& object) {
  return object.tag == MapTags::Terrain || object.tag == MapTags::TutorialTerrain ||
         object.tag == MapTags::MonsterGroupRange;
}
bool IsNotFighter(const Object& object) { return !object.getInParents<Fighter>(); }
bool IsMonster(const Object& object) { return object.tag == "Monster"; }

// Returns the nearest hit under a pixel. Ignores objects for which `counts` returns false.
template <class Counts>
std::optional<RayHit> FindFirstHit(Vec2 pixel, Counts counts) {
  World& world = World::current();
  const Camera* camera = Camera::main(world);
  if (!camera) return {};
  // The first match is returned, so this relies on the hits being sorted from near to far.
  for (const RayHit& hit : world.service<Physics>().raycastAll(camera->ray(pixel)))
    if (counts(hit.collider->object())) return hit;
  return {};
}

bool IsOnButton(Vec2 pixel) {
  const std::vector<UiHit> hits = UiSystem::current().hitsAt(pixel);
  // Only the topmost element counts. A button covered by something else doesn't cancel the drop.
  return !hits.empty() && hits.front().object->getInParents<Button>();
}

void ScaleParticles(const Object& effect, float scale) {
  if (auto* particles = effect.getInChildren<Particles>(true)) particles->scale = scale;
}

}  // namespace

void BattleDrag::EnableDragging(MonsterGroup& group, Action<Vec3> onDrop) {
  group_ = group;
  onDrop_ = std::move(onDrop);
  Scroll->OnLeave = {this, &BattleDrag::OnLeaveBar};
  Scroll->OnCarry = {this, &BattleDrag::OnDragElement};
  Scroll->OnDrop = {this, &BattleDrag::OnEndDragElement};
  Scroll->OnCancel = {this, &BattleDrag::Release};
}

void BattleDrag::OnLeaveBar(Object& pressed, PointerEvent&) {
  const std::int32_t unitId = BattleManager::Instance().GetSelectedUnitId();
  // Ignore a second finger that presses another bird.
  if (const auto* kind = pressed.getInParents<UIBattleControllerUnitElement>(); kind && kind->GetId() != unitId) return;
  const auto skill = BirdKinds::SkillRow(unitId);
  // A skill may need several birds aboard: if it needs 3 and the cart has 2, the drag doesn't
  // start. Dropping a bird takes just one.
  const std::int32_t needed = IsAiming() && skill ? skill->GetNeededAboard() : 1;
  if (!group_ || CountBirdsInCart(unitId) < needed) return;
  Scroll->StartItemDrag();
  Release();
  Bird->object().setActive(true);
  Bird->object().get<ModelView>()->setYaw(group_->IsInDungeon() ? 135 : 225);
  Bird->Show(unitId, BirdView::Pose::Drag_UI);
  if (IsAiming()) ShowAim(unitId);
}

void BattleDrag::ShowAim(std::int32_t unitId) {
  const auto row = BirdKinds::SkillRow(unitId);
  const auto skill = row ? SkillRows().GetSkill(row->SkillId) : nullptr;
  const auto hit = skill ? skill->GetSkillHit(0) : nullptr;
  aim_ = hit ? SpawnFromPool("Effect/Map/fx_bird_starting") : nullptr;
  if (!aim_) return;
  // The radius stretches the mark only along the ground. The particles have their own scale: a
  // radius of 4 gives 6.
  aim_->setLocalScale({hit->GetRangeRadius(), 1, hit->GetRangeRadius()});
  ScaleParticles(*aim_, hit->GetRangeRadius() * RangeScaleCorrectionValue);
}

void BattleDrag::OnDragElement(PointerEvent& event) {
  Vec2 pixel = PointAboveFinger(event.position);
  if (aim_) {
    // Uses the finger's own position, not the raised one, because OnEndDragElement() casts the
    // skill there too. The mark then shows where the skill will hit.
    if (const auto hit = FindFirstHit(event.position, IsGround)) aim_->setPosition(hit->point + Up);
  } else if (const auto landing = FindLanding(event.position); landing && landing->IsOnRim && !IsAiming()) {
    // Over the camp, the picture jumps to the edge where the bird will really land.
    pixel = Camera::main(world())->toScreen(landing->Point);
  }
  RectTransform& bird = *rectOf(Bird->object());
  bird.setAnchoredPosition(bird.parentRect()->fromScreen(pixel));
}

// Returns where the bird would land, or nothing if it can't be dropped there. If it is dropped inside the monsters'
// camp, it lands at the camp's edge.
std::optional<BattleDrag::Landing> BattleDrag::FindLanding(Vec2 finger) const {
  // FindLanding() raises the point itself, so callers must pass the plain finger position, or it
  // would be raised twice.
  const auto hit = FindFirstHit(PointAboveFinger(finger), IsNotFighter);
  if (!hit || !IsGround(hit->collider->object())) return {};
  if (group_ && hit->collider->object().isChildOf(group_->object()))
    return Landing{group_->GetEdgePoint(hit->point), true};
  // Checked only after the group's own camp, where a monster under the point doesn't matter
  // because the bird lands at the edge anyway.
  if (FindFirstHit(PointAboveFinger(finger), IsMonster)) return {};
  return Landing{hit->point};
}

void BattleDrag::OnEndDragElement(PointerEvent& event) {
  Release();
  // Dropping the bird on the bar or on a button cancels the drag.
  if (!Scroll->IsOutside(event.position) || IsOnButton(event.position)) return;
  if (!IsAiming()) {
    const auto landing = FindLanding(event.position);
    if (landing && group_) onDrop_(group_->FindNearestWalkablePoint(landing->Point));
    return;
  }
  // The player's birds are skipped, so a skill can be aimed through them. Anything else in front,
  // such as scenery that is neither ground nor monster, blocks the cast.
  const auto hit =
      FindFirstHit(event.position, [](const Object& each) { return IsMonster(each) || IsNotFighter(each); });
  if (hit && (IsGround(hit->collider->object()) || IsMonster(hit->collider->object()))) onDrop_(hit->point);
}

void BattleDrag::Release() {
  if (world().isBeingDestroyed()) return;
  Bird->object().setActive(false);  // also returns its model to the pool
  // The effect goes back to the pool, so its particles must not keep this skill's size for the
  // next user.
  if (aim_) ScaleParticles(*aim_, 1);
  ReturnToPool(aim_);
}

}  // namespace talvora

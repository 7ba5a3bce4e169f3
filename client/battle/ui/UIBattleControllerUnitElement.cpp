/*
 * Drives one entry of the battle bar, which comes from a pool and is reused for different birds.
 * Init() binds it to a bird id and undoes what an earlier use left behind; onUpdate() then keeps
 * the count and cool times current. A tap only reports the id through the callback. The owner
 * answers by calling UpdateSelect() on the entries, and each compares the id with its own to rise
 * or sink. The bird side and the skill side are both kept up to date, and the mode merely switches
 * between them.
 */
#include "client/battle/ui/UIBattleControllerUnitElement.hpp"

#include <cmath>

#include "client/battle/Shorthands.hpp"
#include "client/events/EventActionTarget.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/ui/kit/BirdPlate.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/birds/BirdKinds.hpp"
#include "client/ui/training/common/Shorthands.hpp"

namespace talvora {
namespace {

constexpr float SelectedRise = 30, SelectedIconScale = 1.4f, SelectSeconds = 0.3f;
// One pulse takes 360 / 270, or about 1.33 seconds. Since the cosine runs from 1 to -1, a depth of
// 0.04 moves the size between 1 and 0.92 of the original.
constexpr float PulseDegreesPerSecond = 270, PulseDepth = 0.04f;
constexpr float SpentOpacity = 0.35f;

}  // namespace

// Birds already in the cart count even without a camp. Otherwise the camp must reach the building
// level of the bird's first upgrade: if that is 3, a camp of level 2 leaves the bird out.
bool UIBattleControllerUnitElement::BelongsInBar(std::int32_t unitId) {
  if (CountBirdsInCart(unitId) > 0) return true;
  const auto* camp = Buildings().GetOwnBuilding(BuildingType::BirdCamp);
  const auto firstLevel = UnitRows().GetUnitUpgrade(unitId, 1);
  return camp && firstLevel && camp->Level >= firstLevel->GetBuildingLevel();
}

void UIBattleControllerUnitElement::ShowDriverCoolTime(std::int32_t unitId, Image& dial, Text& seconds) {
  const float remaining = Self().GetDriverUnitRemainSkillCooltime();
  seconds.object().setActive(remaining > 0);
  if (remaining <= 0) return dial.setFillAmount(0);
  const auto row = BirdKinds::SkillRow(unitId);
  const auto skill = row ? SkillRows().GetSkill(row->SkillId) : nullptr;
  // A missing skill row or a cool time of 0 gives an empty dial instead of a division by zero.
  dial.setFillAmount(skill && skill->GetCoolTime() > 0 ? remaining / skill->GetCoolTime() : 0);
  // Cutting off the fraction after adding 1 shows 3 for 2.3 seconds and 1 for 0.2, so the number
  // never reads 0 while the skill is cooling down.
  seconds.setText(std::to_string(static_cast<int>(remaining + 1)));
}

// Keeps the size from before the first pulse. Later sizes are computed from this value, so the
// scaling can't add up over time.
void UIBattleControllerUnitElement::onCreated() { selectedSize_ = SelectedImage->rect().size(); }

void UIBattleControllerUnitElement::Init(std::int32_t id, Action<std::int32_t> onClickCallback) {
  id_ = id;
  onClickCallback_ = std::move(onClickCallback);
  // A pooled entry may come back raised and enlarged from its last selection, so position, scale
  // and marker are reset here.
  Frame->setAnchoredPosition(Vec2(0));
  UnitIconImage->object().setLocalScale(Vec3(1));
  LockedImage->object().setActive(false);
  SelectedImage->object().setActive(false);
  object().get<EventActionTarget>()->Name = formatText("Battle_Bird_{0}", id);
  ShowBirdPlate(id, *UnitIconBackImage, UnitLevelNumText.get());
  if (const auto level = BirdKinds::LevelRow(id)) {
    object().name = level->GetResourceName();
    SetSprite(*UnitIconImage, level->GetResourceName());
    SetSprite(*SkillUnitIconImage, level->GetResourceName());
    UnitLevelNumText->setText(LevelLabel(level->GetLevel()));
  }
  if (const auto skill = BirdKinds::SkillRow(id)) {
    BirdKinds::ShowSkillIcon(*skill, *SkillIconImage);
    SkillLevelNumText->setText(LevelLabel(skill->SkillLevel));
  }
  ShowCount();
  ShowCoolTimes();
  UpdateMode(BattleManager::Mode::Normal);
}

void UIBattleControllerUnitElement::ShowCount() {
  // Remembers the displayed count, which onUpdate() compares with the cart to notice a change.
  unitCount_ = CountBirdsInCart(id_);
  const auto skill = BirdKinds::SkillRow(id_);
  // A bird without a skill row needs one aboard. With 3 birds of a required 5, the text reads
  // "3/5" and the skill icon fades, while the bird's own icon stays opaque.
  const std::int32_t required = skill ? skill->GetNeededAboard() : 1;
  UnitCountNumText->setText(std::to_string(unitCount_));
  SkillUnitCountNumText->setText(formatText("{0}/{1}", unitCount_, required));
  UnitIconImage->setOpacity(unitCount_ > 0 ? 1 : SpentOpacity);
  SkillIconImage->setOpacity(unitCount_ >= required ? 1 : SpentOpacity);
}

void UIBattleControllerUnitElement::ShowCoolTimes() {
  const BattleManager& battle = BattleManager::Instance();
  const float remaining = battle.GetUnitCoolRemainTime(id_);
  UnitCoolTimeImage->setFillAmount(battle.GetUnitNormalizedCoolRemainTime(id_));
  RemainCooltimeNumText->object().setActive(remaining > 0);
  if (remaining > 0) RemainCooltimeNumText->setText(formatText("{0:F1}", remaining));
  ShowDriverCoolTime(id_, *SkillCoolTimeImage, *RemainSkillCooltimeNumText);
}

void UIBattleControllerUnitElement::UpdateSelect(std::int32_t selectedId) {
  const bool isSelected = selectedId == id_;
  Tweens& tweens = world().service<Tweens>();
  Object& icon = UnitIconImage->object();
  // Running tweens must end first, or they would compete with the new ones for the same height and
  // scale. The new rise starts at the current height, so a change halfway through doesn't jump.
  tweens.cancel(Frame->object());
  tweens.cancel(icon);
  const auto raise = [frame = Frame](float height) { frame->setAnchoredPosition(Vec2(0, height)); };
  tweens.play(Frame->object(),
              Tween::value(Frame->anchoredPosition().y, isSelected ? SelectedRise : 0, SelectSeconds, raise)
                  .with(Ease::OutQuad));
  tweens.play(icon, Tween::scaleTo(icon, Vec3(isSelected ? SelectedIconScale : 1), SelectSeconds).with(Ease::OutQuad));
  SelectedImage->object().setActive(isSelected);
  SelectedImage->rect().setSize(selectedSize_);
  // The cosine of 0 is 1, so the pulse starts at full size without a jump.
  pulseDegrees_ = 0;
}

void UIBattleControllerUnitElement::UpdateMode(BattleManager::Mode mode) {
  UnitSide->setActive(mode == BattleManager::Mode::Normal);
  SkillSide->setActive(mode == BattleManager::Mode::Skill);
}

void UIBattleControllerUnitElement::onUpdate() {
  if (SelectedImage->object().isActiveSelf()) {
    // Wrapping at 360 keeps the angle small, so a long selection doesn't cost float precision.
    pulseDegrees_ = std::fmod(pulseDegrees_ + world().time().delta * PulseDegreesPerSecond, 360.0f);
    SelectedImage->rect().setSize(selectedSize_ *
                                  (1 - PulseDepth + PulseDepth * std::cos(glm::radians(pulseDegrees_))));
  }
  ShowCoolTimes();
  if (CountBirdsInCart(id_) == unitCount_) return;
  ShowCount();
  // When the last bird has left the cart and the camp can't train this kind, the entry removes
  // itself. This comes last because the entry is no longer in use afterwards.
  if (!BelongsInBar(id_)) ReturnToPool(object());
}

void UIBattleControllerUnitElement::onPointerDown(PointerEvent&) {
  // Kinds without a unit record don't react to taps.
  if (AcceptsTap(object()) && Units().GetUnit(id_)) onClickCallback_(id_);
}

void UIBattleControllerUnitElement::OnHidden() {
  if (world().isBeingDestroyed()) return;
  // A tween left running would go on moving an entry that lies in the pool or already shows
  // another bird.
  for (const Object* moved : {&Frame->object(), &UnitIconImage->object()}) world().service<Tweens>().cancel(*moved);
}

}  // namespace talvora

// Effects, shadows and hit point gauges of fighters.
#include "client/battle/fighters/MapObjectBattleCharacter.hpp"
#include "client/foundation/assets/AssetManager.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/ui/scenes/IWorldMap.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

// The result is null if the model lacks the link. Unlisted values fall back to the damage point.
Object* MapObjectBattleCharacter::GetLink(SkillTables::Link link) const {
  switch (link) {
    using enum SkillTables::Link;
    case Top:
      return topPoint_.get();
    case Bottom:
      return bottomPoint_.get();
    case Attack:
      return attackPoint_.get();
    case Shadow:
      return shadowPoint_.get();
    default:
      return damagePoint_.get();
  }
}

// Searches the children instead of `buffDebuffs_`, so that effects without a buff entry are found
// too.
void MapObjectBattleCharacter::ReturnSkillEffectsToPool() {
  for (SkillEffect* effect : object().getAllInChildren<SkillEffect>(true)) {
    ReturnToPool(effect->object());
    effect->setEnabled(true);  // the effect may be paused
  }
}

void MapObjectBattleCharacter::LoadShadow(float scale) {
  constexpr Vec3 JustAboveTheGround{0, 0.1f, 0};
  // A second call keeps the existing shadow and ignores the new scale.
  if (shadow_) return;
  shadow_ = AssetManager::Instance().Instantiate("Battle/Shadow", false);
  if (!shadow_) return;
  shadow_->setParent(&object(), false);
  shadow_->setLocalPosition(JustAboveTheGround);
  shadow_->setLocalScale({scale, 1, scale});
  // Init() must have found the shadow point by now, or the shadow stays at the fighter's origin.
  UpdateShadowPosition();
}

void MapObjectBattleCharacter::UpdateShadowPosition() {
  if (!shadow_ || !shadowPoint_) return;
  const Vec3 centre = shadowPoint_->position();
  // Keep the shadow's own height, so that an animation that lifts the model doesn't lift the
  // shadow off the ground.
  shadow_->setPosition({centre.x, shadow_->position().y, centre.z});
}

void MapObjectBattleCharacter::ShowShadow() {
  if (shadow_) shadow_->setActive(true);
}

void MapObjectBattleCharacter::HideShadow() {
  if (shadow_) shadow_->setActive(false);
}

void MapObjectBattleCharacter::FreeShadow() {
  // The member is cleared first, so a repeated call does nothing and LoadShadow() can make a new
  // shadow.
  if (const Ref<Object> shadow = std::exchange(shadow_, nullptr)) shadow->destroy();
}

// A height of 1.5 at a scale of 2 gives 1.5 * 2 + 2 = 5.
float MapObjectBattleCharacter::GetOverlayHeight() const { return GetHeight() * object().localScale().y + 2; }

void MapObjectBattleCharacter::LoadHpGauge(UIMapHpGauge::Sort sort) {
  if (!hpGauge_) {
    IWorldMap* map = IWorldMap::Current();
    Object* made = map ? AssetManager::Instance().Instantiate(UIMapHpGauge::TemplatePath, false) : nullptr;
    // Without a map there is no gauge. The other gauge methods then do nothing.
    if (!made) return;
    map->AttachUI(*rectOf(*made));
    hpGauge_ = made->get<UIMapHpGauge>();
  }
  // An existing gauge is reused, but it is set up again with the current sort and hit points.
  hpGauge_->Init(sort, object(), GetOverlayHeight(), static_cast<float>(GetHp()), static_cast<float>(GetMaxHp()));
  // The gauge starts hidden, also when it is reused, until ShowHpGauge() is called.
  HideHpGauge();
}

void MapObjectBattleCharacter::AlignHpGauge() {
  if (hpGauge_) hpGauge_->AlignToCamera();
}

void MapObjectBattleCharacter::UpdateHpGauge(std::int32_t hp) {
  if (hpGauge_) hpGauge_->SetHp(static_cast<float>(hp));
}

void MapObjectBattleCharacter::ShowHpGauge() {
  if (hpGauge_) hpGauge_->object().setActive(true);
}

void MapObjectBattleCharacter::HideHpGauge() {
  if (hpGauge_) hpGauge_->object().setActive(false);
}

void MapObjectBattleCharacter::FreeHpGauge() {
  // Destroy the whole object, not just the gauge component on it.
  if (const Ref<UIMapHpGauge> gauge = std::exchange(hpGauge_, nullptr)) gauge->object().destroy();
}

}  // namespace talvora

/*
 * Runs a text marker in one of two modes, which Init picks by type. With ResistBuffDebuff, each
 * late update lifts and fades the text until it goes back to the pool. With the other types, the
 * text follows its target and is tested against the clouds until it is first found clear. Init
 * also resets what an earlier use of the same instance left behind.
 */
#include "client/ui/home/markers/UIMapObjectName.hpp"

#include <cmath>

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/ui/scenes/IWorldMap.hpp"

namespace talvora {
namespace {

constexpr float NameFontSize = 24, NameScale = 0.1f;
// Monster names are wrapped into two lines, or they would overlap those of their neighbours.
constexpr float PlateWidth = 600, MonsterPlateWidth = 140;
constexpr float NoticeRise = 10, NoticeSeconds = 1.5f;

Colour ColourOfName(UIMapObjectName::MapObjectType type) {
  using enum UIMapObjectName::MapObjectType;
  if (type == Npc) return {0, 1, 0.66f, 1};
  if (type == MiddleBossMonster || type == MiddleBossMonsterGroup) return {1, 0.7f, 0.3f, 1};
  if (type == FinalBossMonster || type == FinalBossMonsterGroup) return {1, 0, 0, 1};
  return {1, 1, type == ResistBuffDebuff ? 0.3f : 1, 1};
}

// Groups don't count here, so their names keep the wide plate.
bool IsMonster(UIMapObjectName::MapObjectType type) {
  using enum UIMapObjectName::MapObjectType;
  return type == NormalMonster || type == MiddleBossMonster || type == FinalBossMonster;
}

}  // namespace

void UIMapObjectName::Init(MapObjectType type, std::string_view nameKey, Object* target, Vec3 offset) {
  type_ = type;
  target_ = target;
  elapsed_ = 0;
  // Makes the next late update test for clouds, whatever the last use found.
  mayBeCovered_ = true;
  MapObjectNameText->setEnabled(true);
  object().setPosition((target ? *target : object()).position() + offset);
  // A notice ignores its target after this, so it keeps the absolute start position instead of an
  // offset.
  offset_ = type == MapObjectType::ResistBuffDebuff ? object().position() : offset;

  RectTransform& plate = *rectOf(MapObjectNameText->object());
  plate.setSize({IsMonster(type) ? MonsterPlateWidth : PlateWidth, plate.height()});
  MapObjectNameText->setFontSize(NameFontSize);
  MapObjectNameText->setColour(ColourOfName(type));
  Translation->TextKey = nameKey;
  Translation->Refresh();
  AlignToCamera();
  object().setLocalScale(Vec3(NameScale));
}

// Call this after Init, which sets the size back to 24. Each call doubles the current size, so a
// second one gives 96.
void UIMapObjectName::SetFontSizeDouble() { MapObjectNameText->setFontSize(2 * MapObjectNameText->style().size); }

void UIMapObjectName::onLateUpdate() {
  if (type_ == MapObjectType::ResistBuffDebuff) return MoveUpAndFade();
  if (target_) object().setPosition(target_->position() + offset_);
  if (mayBeCovered_) HideUnderCloud();
}

// Hides the name while its position is under a cloud. Otherwise it would show on top of the cloud, like everything on
// the map's canvas.
void UIMapObjectName::HideUnderCloud() {
  const IWorldMap* map = IWorldMap::Current();
  // Once this is false, the test doesn't run again until the next Init. Without a map, the name
  // simply shows.
  mayBeCovered_ = map && map->IsUnderCloud(object().position());
  MapObjectNameText->setEnabled(!mayBeCovered_);
}

void UIMapObjectName::MoveUpAndFade() {
  elapsed_ += world().time().delta;
  if (elapsed_ > NoticeSeconds) return ReturnToPool(object());
  const float share = elapsed_ / NoticeSeconds;
  // The sine takes radians, so the rise slows down but ends at about 8.4 units, not 10. Halfway,
  // at 0.75 s, the text is about 4.8 units up with an alpha of 0.75.
  object().setPosition(offset_ + Up * NoticeRise * std::sin(share));
  Colour colour = ColourOfName(type_);
  colour.a = 1 - share * share;
  MapObjectNameText->setColour(colour);
}

}  // namespace talvora

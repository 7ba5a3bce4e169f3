// How the screens of the guild war show and count the player's birds.
#pragma once

#include <map>
#include <vector>

#include "client/masterdata/tables/UnitTables.hpp"
#include "client/ui/community/guild/common/GuildPart.hpp"

namespace talvora {

namespace GuildBirds {

std::vector<std::int32_t> HeldKinds();
bool IsHeld(std::int32_t unitId);  // he has had such birds, if none is left now
std::int64_t HeldCount(std::int32_t unitId);
Record<UnitTables::UnitUpgrade> HeldRow(std::int32_t unitId);  // at the level of his birds; null unless held
bool IsLocked(std::int32_t unitId);                            // his bird camp is too low for it
bool CanBePressed(std::int32_t unitId);

// As a driver, with a padlock where it is locked.
void ShowPortrait(std::int32_t unitId, Image& portrait);

}  // namespace GuildBirds

// How many birds of each kind the player has chosen.
class GuildBirdSelection {
 public:
  // The first of a kind is taken on trust; more only while he has them.
  void Select(std::int32_t unitId);
  void Deselect(std::int32_t unitId);
  std::int64_t GetSelectedCount(std::int32_t unitId) const;

 private:
  std::map<std::int32_t, std::int64_t> counts_;
};

// A driver with its skill.
class GuildDriverSheet : public Component {
 public:
  void Show(std::int32_t unitId, std::string_view levelFormat);

 private:
  Ref<Image> ImageDriver;
  Ref<Text> TextDriverName, TextDriverLevel, TextDriverSkill, TextDriverSkillDesc;

  DESCRIBE(FIELDS(ImageDriver, TextDriverName, TextDriverLevel, TextDriverSkill, TextDriverSkillDesc))
};

// A bird on the disc of its role, in a list or a slot. It is blank for a kind that the player doesn't hold.
class GuildBirdElement : public GuildPart {
 public:
  void Init(std::int32_t unitId, Action<> onClick);

 protected:
  void OnClick();

  std::int32_t unitId_ = 0;
  Action<> onClick_;

  Ref<Image> ImageBack, ImageUnit;
  Ref<Text> TextLevel;

  DESCRIBE(FIELDS(ImageBack, ImageUnit, TextLevel), OPERATIONS(OnClick))
};

// The same with the count that is still free to choose.
class UIGuildBattleManageUnitElement : public GuildBirdElement {
 public:
  void Init(std::int32_t unitId, const GuildBirdSelection& selection, Action<> onClick);

 private:
  Ref<Text> TextCount;

  DESCRIBE(INHERITS(GuildBirdElement), FIELDS(TextCount))
};

}  // namespace talvora

// Helper functions and widgets that show the player's birds on the guild war screens.
#pragma once

#include <map>
#include <vector>

#include "client/masterdata/tables/UnitTables.hpp"
#include "client/ui/community/guild/common/GuildPart.hpp"

namespace talvora {

namespace GuildBirds {

std::vector<std::int32_t> OwnedKinds();
bool IsOwned(std::int32_t unitId);  // true if the player has ever had such birds
std::int64_t OwnedCount(std::int32_t unitId);
RowPtr<UnitTables::UnitUpgrade> OwnedLevelRow(std::int32_t unitId);  // null if the player never had any
bool IsLocked(std::int32_t unitId);  // true if the level of the player's bird camp is too low
bool IsSelectable(std::int32_t unitId);

// Shows the bird's portrait, with a padlock if the bird is locked.
void ShowPortrait(std::int32_t unitId, Image& portrait);

}  // namespace GuildBirds

// Counts how many birds of each kind the player has selected.
class GuildBirdSelection {
 public:
  // Selects one more bird of this kind, up to the number that the player has. If the player has none left, one can
  // still be selected. Call only if IsSelectable returns true.
  void Select(std::int32_t unitId);
  void Deselect(std::int32_t unitId);
  std::int64_t GetSelectedCount(std::int32_t unitId) const;

 private:
  std::map<std::int32_t, std::int64_t> counts_;
};

// Shows a bird as a driver: its picture, name, level and driver skill.
class GuildDriverSheet : public Component {
 public:
  void Show(std::int32_t unitId, std::string_view levelFormat);

 private:
  Ref<Image> ImageDriver;
  Ref<Text> TextDriverName, TextDriverLevel, TextDriverSkill, TextDriverSkillDesc;

  DESCRIBE(FIELDS(ImageDriver, TextDriverName, TextDriverLevel, TextDriverSkill, TextDriverSkillDesc))
};

// A bird in a list or a slot, on a plate in the colour of its role. Blank if the player has never owned such a bird.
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

// A kind of bird, and how many of these birds the player can still select.
class UIGuildBattleManageUnitElement : public GuildBirdElement {
 public:
  void Init(std::int32_t unitId, const GuildBirdSelection& selection, Action<> onClick);

 private:
  Ref<Text> TextCount;

  DESCRIBE(INHERITS(GuildBirdElement), FIELDS(TextCount))
};

}  // namespace talvora

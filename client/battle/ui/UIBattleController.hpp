#pragma once

#include <string_view>
#include <vector>

#include "client/battle/groups/BattleManager.hpp"
#include "client/battle/ui/BattleDrag.hpp"
#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

class UIBattleControllerUnitElement;
class UICommonPopup;

// The battle screen: the stars that the player can still earn, the bar of birds, the driver's skill, and in a dungeon
// the boss and the time. The screen stays open until the player leaves the map; Show() and Hide() only change its
// contents.
class UIBattleController : public Screen<UIBattleController> {
 public:
  static constexpr std::string_view Path = "UI/World/";
  static constexpr ScreenPolicy Policy{.IsPartOfDisplay = true, .HidesOnLeaving = GameArea::Map};

  void Show(MonsterGroup& targetMonsterGroup);
  void Hide();
  MonsterGroup* GetTargetMonsterGroup() const { return target_.get(); }
  // Shows the name across the screen during the boss's entrance.
  void ShowBossName(std::string_view name);
  void HideBossName() { BossNamePlate->setActive(false); }

  void UpdateSelect(std::int32_t id);
  void UpdateMode(BattleManager::Mode mode);
  void UseDriverSkill(Vec3 position);

  void onUpdate() override;

 private:
  void OnHidden() override;
  void OnClickDriverSkill();
  void OnClickCancelDriverSkill() { UpdateMode(BattleManager::Mode::Normal); }
  void OnClickClose();

  std::vector<UIBattleControllerUnitElement*> GetUnitElements() const;
  void CreateUnitElements();
  void ShowHint();
  void ShowRank();
  void UpdateDungeonStatus();
  void ShowSelectedSkill();
  void Drop(Vec3 position);
  static bool IsDriverReady();

  Ref<Object> MainFrame, AimingPanel, DungeonPart, BossNamePlate, Bar;
  Ref<MultiLanguageText> Hint;
  Ref<Text> BossName, BossGaugeName, ElapsedTimeText, DriverUnitSkillRemainCooltimeText, TimeLimitNumText;
  std::vector<Ref<Image>> RankStarImages;
  Ref<Image> DriverUnitSkillCooltimeDimImage, BossHpGaugeImage, TimeLimitNiddleBackImage, TimeLimitNiddleImage;
  Ref<Image> SelectedDriverUnitSkillIconImage;
  Ref<Text> SelectedDriverUnitSkillName, SelectedDriverUnitSkillDescription;
  Ref<BattleDrag> Drag;

  Ref<MonsterGroup> target_;
  Ref<UICommonPopup> question_;  // popup that asks whether to leave the dungeon

  DESCRIBE(FIELDS(MainFrame, AimingPanel, DungeonPart, BossNamePlate, Bar, Hint, BossName, BossGaugeName,
                  ElapsedTimeText, DriverUnitSkillRemainCooltimeText, TimeLimitNumText, RankStarImages,
                  DriverUnitSkillCooltimeDimImage, BossHpGaugeImage, TimeLimitNiddleBackImage, TimeLimitNiddleImage,
                  SelectedDriverUnitSkillIconImage, SelectedDriverUnitSkillName, SelectedDriverUnitSkillDescription,
                  Drag),
           OPERATIONS(OnClickDriverSkill, OnClickCancelDriverSkill, OnClickClose))
};

}  // namespace talvora

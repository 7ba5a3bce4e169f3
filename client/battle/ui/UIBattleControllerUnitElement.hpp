#pragma once

#include "client/battle/groups/BattleManager.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/PointerEvents.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// An entry in the battle screen's bar. Shows a kind of bird, or the bird's skill while the player aims a skill.
class UIBattleControllerUnitElement : public ScreenPart, public PointerDownHandler {
 public:
  static constexpr std::string_view TemplatePath = "UI/Common/UIBattleControllerUnitElement";
  // True if the cart carries this kind of bird, or the bird camp can train it.
  static bool BelongsInBar(std::int32_t unitId);
  // Shows the remaining cool time of the driver's skill as a dial and in seconds, rounded up.
  static void ShowDriverCoolTime(std::int32_t unitId, Image& dial, Text& seconds);

  void Init(std::int32_t id, Action<std::int32_t> onClickCallback);
  std::int32_t GetId() const { return id_; }
  void UpdateSelect(std::int32_t selectedId);
  void UpdateMode(BattleManager::Mode mode);

  void onCreated() override;
  void onUpdate() override;
  void onPointerDown(PointerEvent& event) override;

 private:
  void OnHidden() override;
  void ShowCount();
  void ShowCoolTimes();

  Ref<RectTransform> Frame;
  Ref<Object> UnitSide, SkillSide;
  Ref<Image> UnitIconBackImage, UnitIconImage, UnitCoolTimeImage, LockedImage, SelectedImage;
  Ref<Text> UnitLevelNumText, UnitCountNumText, RemainCooltimeNumText;
  Ref<Image> SkillIconImage, SkillUnitIconImage, SkillCoolTimeImage;
  Ref<Text> SkillLevelNumText, SkillUnitCountNumText, RemainSkillCooltimeNumText;

  std::int32_t id_ = 0;
  Action<std::int32_t> onClickCallback_;
  std::int64_t unitCount_ = 0;  // the displayed count
  Vec2 selectedSize_{0};
  float pulseDegrees_ = 0;

  DESCRIBE(FIELDS(Frame, UnitSide, SkillSide, UnitIconBackImage, UnitIconImage, UnitCoolTimeImage, LockedImage,
                  SelectedImage, UnitLevelNumText, UnitCountNumText, RemainCooltimeNumText, SkillIconImage,
                  SkillUnitIconImage, SkillCoolTimeImage, SkillLevelNumText, SkillUnitCountNumText,
                  RemainSkillCooltimeNumText))
};

}  // namespace talvora

#pragma once

#include "client/battle/groups/BattleManager.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/PointerEvents.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// One kind of bird in the bar of the battle display. While the driver's skill is aimed it shows its other side.
class UIBattleControllerUnitElement : public ScreenPart, public PointerDownHandler {
 public:
  static constexpr std::string_view TemplatePath = "UI/Common/UIBattleControllerUnitElement";
  // The cart carries one, or the bird camp could call one.
  static bool BelongsInBar(std::int32_t unitId);
  // The driver's rest after that kind's skill, as a dial that empties and the seconds that have begun.
  static void ShowDriverRest(std::int32_t unitId, Image& dial, Text& seconds);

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
  void ShowRests();

  Ref<RectTransform> Frame;
  Ref<Object> UnitSide, SkillSide;
  Ref<Image> UnitIconBackImage, UnitIconImage, UnitCoolTimeImage, LockedImage, SelectedImage;
  Ref<Text> UnitLevelNumText, UnitCountNumText, RemainCooltimeNumText;
  Ref<Image> SkillIconImage, SkillUnitIconImage, SkillCoolTimeImage;
  Ref<Text> SkillLevelNumText, SkillUnitCountNumText, RemainSkillCooltimeNumText;

  std::int32_t id_ = 0;
  Action<std::int32_t> onClickCallback_;
  std::int64_t unitCount_ = 0;  // as shown
  Vec2 selectedSize_{0};
  float pulseDegrees_ = 0;

  DESCRIBE(FIELDS(Frame, UnitSide, SkillSide, UnitIconBackImage, UnitIconImage, UnitCoolTimeImage, LockedImage,
                  SelectedImage, UnitLevelNumText, UnitCountNumText, RemainCooltimeNumText, SkillIconImage,
                  SkillUnitIconImage, SkillCoolTimeImage, SkillLevelNumText, SkillUnitCountNumText,
                  RemainSkillCooltimeNumText))
};

}  // namespace talvora

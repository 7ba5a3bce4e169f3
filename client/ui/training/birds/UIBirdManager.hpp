#pragma once

#include <optional>
#include <vector>

#include "client/ui/framework/widgets/ScrollSnap.hpp"
#include "client/ui/training/birds/UIBirdLevelUp.hpp"
#include "client/ui/training/birds/UISkillLevelUp.hpp"
#include "client/ui/training/common/RepeatedViews.hpp"

namespace talvora {

// A page of the bird manager, with the picture of one kind of bird.
class UIBirdManageElement : public Component {
 public:
  void UpdateImage(std::int32_t birdId);
  void Select(bool select);

 private:
  Ref<Image> BirdImage;

  DESCRIBE(FIELDS(BirdImage))
};

// Shows each kind of bird that the player owns or has unlocked, one per page, with its stats and driver skill.
class UIBirdManager : public Screen<UIBirdManager> {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static UIShow DefaultShow() { return {.dim = UIDimType::Full, .anim = UIAnimationType::SlideDown}; }
  enum class Tab : std::int32_t { Bird, Skill, None };

  // `closeCallback` receives true if a level may have changed.
  void Init(Action<bool> closeCallback);

 private:
  void OnHidden() override { tab_ = Tab::None; }
  void Select(int position);
  void ShowTab();
  void SetUnitInfo();
  void SetSkillInfo();
  // `campLevel` is the camp's level that unlocks the bird's next level. Empty at the bird's highest level.
  void ShowLock(std::optional<std::int32_t> campLevel);
  void LevelUpCallback();

  void OnClickTab(int tab);
  void OnClickPrevious() { Scroll->SnapToPrev(); }
  void OnClickNext() { Scroll->SnapToNext(); }
  void OnClickLevelUp();
  void OnClickClose();
  void OnClickDim();

  std::vector<Ref<Object>> tabOnImageObject;
  Ref<ScrollSnap> Scroll;
  Ref<RepeatedViews> Contents;
  Ref<Image> BirdClassImage, SkillImage;
  Ref<Text> BirdNameText, BirdClassText, BirdLevelText, SkillNameLevelText, SkillDescriptionText, LockLevelText;
  Ref<Text> BirdHPText, BirdSTRText, BirdCoolTimeText, BirdSummonTimeText, BirdCountText, BirdPriceText;
  Ref<Object> ArrowLeftObject, ArrowRightObject, BirdInfoObject, SkillInfoObject;
  Ref<Object> LockObject, LockImageObject, LevelUpButtonTextObject;
  Ref<UIBirdLevelUp> BirdLevelUp;
  Ref<UISkillLevelUp> SkillLevelUp;

  IdList kinds_;  // in the order of the pager
  std::int32_t selectBirdId_ = 0;
  Tab tab_ = Tab::None;
  bool levelUp_ = false;
  Answer<bool> closed_{*this, true};

  DESCRIBE(FIELDS(tabOnImageObject, Scroll, Contents, BirdClassImage, SkillImage, BirdNameText, BirdClassText,
                  BirdLevelText, SkillNameLevelText, SkillDescriptionText, LockLevelText, BirdHPText, BirdSTRText,
                  BirdCoolTimeText, BirdSummonTimeText, BirdCountText, BirdPriceText, ArrowLeftObject, ArrowRightObject,
                  BirdInfoObject, SkillInfoObject, LockObject, LockImageObject, LevelUpButtonTextObject, BirdLevelUp,
                  SkillLevelUp),
           OPERATIONS(OnClickTab, OnClickPrevious, OnClickNext, OnClickLevelUp, OnClickClose, OnClickDim))
};

}  // namespace talvora

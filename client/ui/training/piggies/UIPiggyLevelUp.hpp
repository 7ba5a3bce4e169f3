#pragma once

#include "client/masterdata/RowKinds.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "client/ui/training/common/RepeatedViews.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Levels up a kind of piggy by feeding it other piggies, one after another, while the player holds a finger on them.
class UIPiggyLevelUp : public Screen<UIPiggyLevelUp> {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static UIShow DefaultShow() { return {.dim = UIDimType::Full, .anim = UIAnimationType::SlideDown}; }

  void Init(PiggyType type, Action<> closeCallback);
  // Selects the kind of piggy to level up. If the player has no record of this kind, the previous picture and values
  // remain.
  void SetPiggyInfo(std::int32_t id);
  std::int32_t GetSelectPiggy() const { return selectPiggyId_; }
  PiggyType GetPiggyType() const { return type_; }

  void onUpdate() override;

 private:
  void OnShown() override;
  void OnHidden() override;
  void ShowKinds();
  void PointerCallback(std::int32_t id, Vec2 point);
  // Returns true if the pressed piggy can be spent to train the selected one. Otherwise, shows why not.
  bool CheckLevelUpPossibility();
  Routine LevelUp();
  void PostLevelUp(bool hasRisen);

  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  Ref<InfiniteScroll> infiniteScroll;
  Ref<RepeatedViews> Materials;
  Ref<Image> piggyImage, expGaugeImage, piggyMiniImage, PriceImage;
  Ref<Text> NameText, levelText, expText, levelUpPriceText;
  Ref<Text> piggySpeedTitle, piggySpeedText, piggyWorkCountTitle, piggyWorkCountText;
  Ref<Object> SpeechBubble;

  PiggyType type_{};
  std::int32_t selectPiggyId_ = 0, pressedId_ = 0;
  Vec2 pressPosition_{0};
  RoutineHandle feeding_;
  bool hasFed_ = false;  // false until the first feeding, which makes no sound
  Answer<> closed_{*this};

  DESCRIBE(FIELDS(infiniteScroll, Materials, piggyImage, expGaugeImage, piggyMiniImage, PriceImage, NameText, levelText,
                  expText, levelUpPriceText, piggySpeedTitle, piggySpeedText, piggyWorkCountTitle, piggyWorkCountText,
                  SpeechBubble),
           OPERATIONS(OnClickClose, OnClickDim))
};

}  // namespace talvora

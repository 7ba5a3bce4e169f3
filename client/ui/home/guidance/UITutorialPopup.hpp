#pragma once

#include <vector>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Explains something in three pictures. The page number selects the texts and sprites: "LESSON_4" is the title of page
// 4, "LESSON_4_1" and "Lesson_4_1" are the text and the picture of its first step.
class UITutorialPopup : public Screen<UITutorialPopup, Layer::Tutorial> {
 public:
  static constexpr std::string_view Path = "UI/Default/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false};
  static UIShow DefaultShow() { return {.dim = UIDimType::Full}; }

  enum class Contents : std::int32_t {
    ParkingLot,
    ResourceCollect,
    BuildBuilding,
    MakeItem,
    PiggySchool,
    PiggyOut,
    Whistle,
    BirdTrainingCamp,
    WorldScreenSwipe,
    Battle,
    StarBottle,
    BirdLevelUp,
    SkillLevelUp,
    Market,
    RandomBox,
    ToolTip,
    BoardAtWorld,
    WorldQuest,
    AutoPlay,
    CartLab,
    CartUpgrade,
    MoveToDungeon,
    Dungeon,
    BuildingMove,
    Monster,
    BirdWarning,
    BattleExit,
    Review,
    Max,
  };

  // Closes the popup if `contents` is invalid, because scripts wait until the popup is closed.
  void Init(Contents contents);

 private:
  void OnClickClose() { Close(UIHide{}); }

  Ref<Text> TextTitle;
  std::vector<Ref<Image>> StepImages;
  std::vector<Ref<Text>> StepTexts;

  DESCRIBE(FIELDS(TextTitle, StepImages, StepTexts), OPERATIONS(OnClickClose))
};

}  // namespace talvora

#pragma once

#include <vector>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Explains one thing in three pictures. A page's texts and sprites are named by its number: "LESSON_4" is a title,
// "LESSON_4_1" and "Lesson_4_1" are the first step.
class UITutorialPopup : public Screen<UITutorialPopup, Layer::Tutorial> {
 public:
  static constexpr std::string_view Path = "UI/Default/";
  static constexpr Manners Manner{.MayBeCovered = false};
  static UIShow Entrance() { return {.dim = UIDimType::Full}; }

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

  // It closes itself where there is no such page, so that a script which waits for that goes on.
  void Init(Contents contents);

 private:
  void OnClickClose() { Close(UIHide{}); }

  Ref<Text> TextTitle;
  std::vector<Ref<Image>> StepImages;
  std::vector<Ref<Text>> StepTexts;

  DESCRIBE(FIELDS(TextTitle, StepImages, StepTexts), OPERATIONS(OnClickClose))
};

}  // namespace talvora

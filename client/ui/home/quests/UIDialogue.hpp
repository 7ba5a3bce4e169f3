#pragma once

#include <string>

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/home/quests/Portraits.hpp"
#include "client/ui/home/quests/Typewriter.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/PointerEvents.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Types out a character's line beside the portrait. The first tap shows the whole line, and the next tap closes the
// box.
class UIDialogue : public Screen<UIDialogue, Layer::Tutorial>, public IDialogue, public TakesQuickTaps {
 public:
  static constexpr std::string_view Path = "UI/Default/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false};

  // The side on which the speaker appears. Same, Opposite and NpcOpposite depend on the side of the previous speaker.
  // NpcOpposite changes sides only for a new speaker.
  enum class Direction : std::int32_t { Left, Right, Same, Opposite, NpcOpposite, Max };

  // "<NAME>" is replaced with the player's name. `callback` runs when the player has finished reading, and may start
  // the next line.
  void Init(Direction direction, std::int32_t npcId, Face face, std::string dialogue, Action<> callback,
            bool isShowDim);
  void ShowLine(std::int32_t npcId, Face face, const std::string& line, Action<> onEnd) override {
    Open().Init(Direction::Left, npcId, face, line, std::move(onEnd), false);
  }

  void onUpdate() override;

 private:
  bool IsRightSide(Direction direction, std::int32_t npcId) const;
  Text& DialogueText() const { return isRight_ ? *RightDialogueText : *LeftDialogueText; }
  Routine Type();
  void OnClick();

  Ref<Image> ImageDim, LeftNpcImage, RightNpcImage;
  Ref<Object> Left, Right;
  Ref<Text> LeftDialogueText, RightDialogueText;

  Typewriter typewriter_;
  Action<> callback_;
  std::int32_t npcId_ = 0;
  int linesBegun_ = 0;
  bool isRight_ = false;

  DESCRIBE(FIELDS(ImageDim, LeftNpcImage, RightNpcImage, Left, Right, LeftDialogueText, RightDialogueText),
           OPERATIONS(OnClick))
};

}  // namespace talvora

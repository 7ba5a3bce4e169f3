/*
 * Shows one line at a time: Init sets up the speaker's side and starts Type, which reveals more
 * text every frame until the typewriter is at its end. A tap either completes the text or hands
 * control to the callback, which may call Init again for the next line. linesBegun_ tells OnClick
 * whether that has happened.
 */
#include "client/ui/home/quests/UIDialogue.hpp"

#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/UIExtension.hpp"

namespace talvora {
namespace {

constexpr float WaitTimeForKor = 0.02f, WaitTimeForEng = 0.01f;  // seconds per character
constexpr std::string_view NameTag = "<NAME>";

std::string WithPlayerName(std::string line) {
  const std::string name = UIExtension::EscapeTags(Self().Nickname);
  // The search resumes behind the inserted name. Otherwise a name that contained the tag would be
  // replaced again and again.
  for (auto at = line.find(NameTag); at != std::string::npos; at = line.find(NameTag, at + name.size()))
    line.replace(at, NameTag.size(), name);
  return line;
}

}  // namespace

void UIDialogue::Init(Direction direction, std::int32_t npcId, Face face, std::string dialogue, Action<> callback,
                      bool isShowDim) {
  // The routine of the previous line has to stop first, or two routines would advance the same
  // typewriter.
  stopRoutines(*this);
  ++linesBegun_;
  typewriter_ = Typewriter(WithPlayerName(std::move(dialogue)));
  // Must come before npcId_ is overwritten, because the side may depend on the previous speaker.
  // DialogueText, used below, in turn depends on the new side.
  isRight_ = IsRightSide(direction, npcId);
  npcId_ = npcId;
  callback_ = std::move(callback);

  ImageDim->setColour({0, 0, 0, isShowDim ? 0.5f : 0});
  Left->setActive(!isRight_);
  Right->setActive(isRight_);
  ShowPortrait(isRight_ ? *RightNpcImage : *LeftNpcImage, npcId, face);
  DialogueText().setText("");
  SoundManager::Instance().PlayOnce(SoundClip::EffectNpcAction);
  start(*this, Type());
}

bool UIDialogue::IsRightSide(Direction direction, std::int32_t npcId) const {
  switch (direction) {
    case Direction::Left:
      return false;
    case Direction::Right:
      return true;
    case Direction::Opposite:
      return !isRight_;
    case Direction::NpcOpposite:
      // The first speaker, with npcId_ still 0, goes left. If character 7 stands on the left and 9
      // speaks next, false == false puts 9 on the right; if 9 speaks again, true == true keeps it
      // there.
      return npcId_ != 0 && isRight_ == (npcId == npcId_);
    default:
      return isRight_;
  }
}

Routine UIDialogue::Type() {
  const bool isKorean = TextManager::Instance().CurrentLanguage() == TextManager::Language::Kor;
  const float wait = isKorean ? WaitTimeForKor : WaitTimeForEng;
  // Time left over is carried into the next frame: at 0.02 seconds per character, a frame of 0.05
  // reveals two characters and keeps 0.01.
  for (float passed = 0; !typewriter_.IsAtEnd();) {
    co_await nextFrame();
    // Reveals several characters after a long frame, so that the text isn't slower on a slow device.
    for (passed += world().time().delta; passed >= wait; passed -= wait) typewriter_.AdvanceOneCharacter();
    DialogueText().setText(typewriter_.Shown());
  }
}

void UIDialogue::OnClick() {
  if (!typewriter_.IsAtEnd()) {
    typewriter_.SkipToEnd();
    return DialogueText().setText(typewriter_.Shown());
  }
  const int line = linesBegun_;
  // Takes the callback out of the member before running it, since it may call Init, which stores
  // the next one there.
  std::exchange(callback_, nullptr)();
  // An unchanged count means that the callback began no new line in this box.
  if (linesBegun_ == line) Close({});
}

// Keeps the box in front of screens that open later.
void UIDialogue::onUpdate() {
  const auto& siblings = object().parent()->children();
  if (siblings.back() != &object()) object().setSiblingIndex(std::ssize(siblings));
}

}  // namespace talvora

/*
 * Fills one row of a message board from a post. Init() copies the post and sets the texts,
 * pictures and buttons, then leaves everything that depends on friendship to ShowFriendData(),
 * which runs again when the add button reports completion. Posts written by players show their own
 * text, while automatic posts carry only a number, from which MessageOf() builds a sentence.
 */
#include "client/ui/community/board/UIBoardElement.hpp"

#include "client/masterdata/GoodsTexts.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/ui/community/Shorthands.hpp"
#include "client/ui/community/mail/UIMailBox.hpp"
#include "engine/base/ParseNumber.hpp"

namespace talvora {
namespace {

// Converted directly from the post's BoardType, so the order of these values must match the
// numbers used by the server.
enum class PostType : std::uint8_t { Written, LevelUp, CartUpgrade, DungeonClear };

// Returns the name of the dungeon's boss, which depends on the writer's level. Empty if not found.
std::string BossNameOf(std::int32_t dungeonId, std::int32_t level) {
  const auto dungeon = DungeonRows().GetDungeon(dungeonId);
  if (!dungeon) return "";
  // The dungeon names a monster group, the writer's level picks the variant of that group, and its
  // first monster counts as the boss. Each lookup can fail, which gives an empty name.
  const auto group = MonsterRows().GetMonsterGroup(dungeon->GetMonsterGroupId(), static_cast<std::uint32_t>(level));
  const auto boss = group ? MonsterRows().GetMonster(group->GetMonsterId(0)) : nullptr;
  return boss ? boss->GetName() : "";
}

std::string AuthorNameOf(const Proto_Board& post) {
  return EscapeTags(ExpandMethods::GetFriendName(post.UserID, post.Name));
}

}  // namespace

std::string UIBoardElement::MessageOf(const Proto_Board& post) {
  const PostType type{post.BoardType};
  if (type == PostType::Written) return EscapeTags(post.Message);
  const auto number = parseNumber<std::int32_t>(post.Message);
  // Automatic posts hold a level, cart id or dungeon id as text. Anything that isn't a number
  // makes the message empty.
  if (!number) return "";
  const auto tell = [&](const char* key, const std::string& subject) {
    // An empty subject, such as an unknown boss, empties the whole message instead of leaving a
    // gap in the sentence.
    return subject.empty() ? subject : formatText(TextOf(key), AuthorNameOf(post), subject);
  };
  switch (type) {
    case PostType::LevelUp:
      return tell("BOARD_LEVEL_UP", std::to_string(*number));
    case PostType::CartUpgrade:
      return tell("BOARD_CART_UPGRADE", ExpandMethods::GetString(RewardType::Cart, *number));
    case PostType::DungeonClear:
      return tell("BOARD_DUNGEON_CLEAR", BossNameOf(*number, post.Level));
    // Reached for a BoardType without an enumerator, for example 4.
    default:
      return "";
  }
}

std::string UIBoardElement::AgeTextOf(const Proto_Board& post) {
  // Negative times are raised to 0 first, because the cast would turn them into huge unsigned
  // values.
  const TimeSpan age = Timer::GetPassingTimeSpan(static_cast<std::uint64_t>(std::max(post.RegTime, 0)));
  if (age.TotalSeconds < TimeSpan::Minute) return TextOf("JUST_NOW");
  std::string span = DaysAndHours(age);
  // Minutes are used only if there is no text for days and hours. An age of 30 seconds has already
  // returned "JUST_NOW" above.
  if (span.empty()) span = formatText(TextOf("MAIL_REMAIN_MINUTE"), age.Minutes());
  return formatText(TextOf("BOARD_AGO"), span);
}

void UIBoardElement::Init(std::int64_t boardUserId, const Proto_Board& post, CheckCallback onCheck, bool isChecked) {
  // A copy, because ShowFriendData() and OnClickCheckBox() need the post later, when the board may
  // have changed its own list.
  post_ = post;
  onCheck_ = std::move(onCheck);
  isOwnBoard_ = boardUserId == Self().MemberId;
  const bool isOwnPost = post.UserID == Self().MemberId;

  SetSprite(*ImageBack, isOwnPost ? "MailBox_MailList_My" : "MailBox_MailList");
  Profile->SetUserId(post.UserID);
  TextName->setText(AuthorNameOf(post));
  TextTime->setText(AgeTextOf(post));
  TextMessage->setText(MessageOf(post));
  CheckBox->setActive(isOwnBoard_);
  CheckMark->setActive(isChecked);

  ButtonAdd->SetUserId(post.UserID);
  ButtonAdd->FriendName = ExpandMethods::GetFriendName(post.UserID, post.Name);
  ButtonAdd->OnComplete = {this, &UIBoardElement::ShowFriendData};
  ButtonHome->SetUserId(post.UserID);
  ButtonHome->OnComplete = {this, &UIBoardElement::CloseMailBox};
  // No home button on the player's own posts, nor on those of the board's owner, whose board is
  // already open.
  ButtonHome->object().setActive(!isOwnPost && post.UserID != boardUserId);
  ShowFriendData();
}

void UIBoardElement::ShowFriendData() {
  using Status = FriendState::Friend::EachOtherStatus;
  const bool isOwnPost = post_.UserID == Self().MemberId;
  const auto writer = isOwnPost ? nullptr : Friends().GetFriend(post_.UserID);
  // Offers the add button only for writers who are neither the player nor already a friend.
  ButtonAdd->object().setActive(!isOwnPost && !writer);
  ImagePlayerIcon->object().setActive(false);
  if (isOwnBoard_ && writer) ShowPlayerIcon(*ImagePlayerIcon, writer->PlayerIcon);
  // Mutual friendship counts if either the post or the local friend list says so. It is shown only
  // on the player's own board.
  MarkEachOther->setActive(isOwnBoard_ && (Status{post_.EachOtherStatus} == Status::EachOtherFriend ||
                                           (writer && writer->EachOther == Status::EachOtherFriend)));
}

void UIBoardElement::CloseMailBox() {
  if (auto* mailBox = UIMailBox::Shown()) mailBox->OnClickClose();
}

void UIBoardElement::OnClickCheckBox() {
  CheckMark->setActive(!CheckMark->isActiveSelf());
  // Reports the state after the toggle, which the board stores and passes back to Init() as
  // `isChecked`.
  onCheck_(post_.UID, CheckMark->isActiveSelf());
}

}  // namespace talvora

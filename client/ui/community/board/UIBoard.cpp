/*
 * Fetches a player's board, keeps its posts sorted by time and shows them through a list that
 * fills its rows on request. Init() selects the board and activates the page, OnShown() starts
 * Load(), and OnHidden() empties everything except the draft. Posts and selection live here and
 * not in the rows: a row reports its check mark through SetDelectCheckCallback(), and gets it back
 * from selected_ whenever it is filled. Changes to posts_ must therefore be followed by
 * ShowPosts() or ShowNewestFirst().
 */
#include "client/ui/community/board/UIBoard.hpp"

#include <algorithm>
#include <utility>

#include "client/actions/social/Boards.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/Boards.hpp"
#include "client/ui/community/Shorthands.hpp"
#include "engine/ui/Refusal.hpp"

namespace talvora {
namespace {

// Returns true if the mark is now visible.
bool Toggle(Object& mark) {
  mark.setActive(!mark.isActiveSelf());
  return mark.isActiveSelf();
}

}  // namespace

void UIBoard::onCreated() {
  Input->fits = Actions::IsShortEnough;
  Input->validators.push_back([this](const std::string& before, auto&) { return OnValidateInput(before); });
}

void UIBoard::Init(std::int64_t userId) {
  if (std::exchange(userId_, userId) != userId) Input->setText("");  // discard a draft for another board
  object().setActive(true);
}

void UIBoard::OnShown() {
  Listen(Input->submitted, &UIBoard::EndEdit);
  // Only the board's owner gets the controls for deleting posts and changing options.
  OwnerControls->setActive(userId_ == Self().MemberId);
  start(*this, Load());
}

void UIBoard::OnHidden() {
  posts_.clear();
  selected_.clear();
  List->Clear();
  MarkSelectAll->setActive(false);
  EmptyNote->setActive(false);
}

Routine UIBoard::Load() {
  const auto reply = Actions::FetchBoard(userId_);
  const auto board = co_await reply;
  if (!board) co_return;
  posts_ = board->BoardList;
  MarkEachOtherFriend->setActive(board->IsEachOtherFriend);
  MarkNotice->setActive(board->IsNotice);
  InputDim->setActive(!Actions::CanWriteOnBoard(userId_, board->IsEachOtherFriend));
  ShowNewestFirst();

  // A set, so that each writer's profile is requested once, however many posts they wrote.
  std::set<std::int64_t> writers;
  for (const Proto_Board& post : posts_) writers.insert(post.UserID);
  if (!writers.empty()) KIVOControlManager::Instance().LoadProfile({writers.begin(), writers.end()});
}

void UIBoard::ShowNewestFirst() {
  // Sorts in ascending order, since FillRow() reads from the back. Posts with equal times keep
  // their relative order in posts_.
  std::ranges::stable_sort(posts_, {}, &Proto_Board::RegTime);
  List->Clear();
  ShowPosts();
  SetScrolling(!posts_.empty());
}

void UIBoard::ShowPosts() {
  EmptyNote->setActive(posts_.empty());
  List->SetItems(posts_.size(), {this, &UIBoard::FillRow});
}

void UIBoard::FillRow(int row, Object& view) {
  // With 3 posts, row 0 shows posts_[2], the newest, and row 2 shows posts_[0].
  const Proto_Board& post = posts_[posts_.size() - 1 - row];
  view.get<UIBoardElement>()->Init(userId_, post, {this, &UIBoard::SetDelectCheckCallback},
                                   selected_.contains(post.UID));
}

// Returns false if the post no longer fits into its row. `text` doesn't include the new character yet, so a post can
// become one character too long.
bool UIBoard::OnValidateInput(const std::string& text) const {
  // Measures in the row pattern's own text widget, with tags escaped as in a real row, so that the
  // result matches what the row will show.
  Text& sample = *RowPattern->TextMessage;
  sample.setText(EscapeTags(text));
  const Vec2 room = rectOf(sample.object())->size();
  // Fits if the unwrapped text is narrow enough, or else if its height when wrapped to the row's
  // width is small enough.
  return sample.preferredSize().x <= room.x || sample.preferredSize(room.x).y <= room.y;
}

void UIBoard::EndEdit(const std::string& message) {
  if (!message.empty() && !InputDim->isActiveSelf()) start(*this, Write(message));
}

Routine UIBoard::Write(std::string message) {
  Input->setText("");
  const auto reply = Actions::WriteOnBoard(userId_, message);
  const auto post = co_await reply;
  if (post.Is(NetworkResultCode::NOT_A_FRIEND)) InputDim->setActive(true);
  // The input was emptied before sending, so a failed message is put back for another try.
  if (!post) co_return Input->setText(message);
  if (const auto replaced = FindPostToReplace(posts_, post->UserID, post->BoardType); replaced != posts_.end()) {
    // A replaced post must also leave the selection, or OnClickDelete() would send the id of a
    // post that is no longer listed.
    selected_.erase(replaced->UID);
    posts_.erase(replaced);
  }
  posts_.push_back(*post);
  // Keeps "select all" true for a post added while it is on.
  if (MarkSelectAll->isActiveSelf()) selected_.insert(post->UID);
  ShowNewestFirst();
}

void UIBoard::SetDelectCheckCallback(const std::string& uid, bool isChecked) {
  if (isChecked)
    selected_.insert(uid);
  else
    selected_.erase(uid);
}

void UIBoard::OnClickSelectAll() {
  const bool selects = Toggle(*MarkSelectAll);
  for (const Proto_Board& post : posts_) SetDelectCheckCallback(post.UID, selects);
  ShowPosts();
}

void UIBoard::OnClickDelete() {
  if (selected_.empty()) return Refusal::log(object(), "no post is selected");
  Actions::DeletePosts({selected_.begin(), selected_.end()});
  // selected_ decides which posts go, so it can be cleared only after this.
  std::erase_if(posts_, [this](const Proto_Board& post) { return selected_.contains(post.UID); });
  selected_.clear();
  ShowPosts();
}

void UIBoard::OnClickBroadEachOtherFriend() { Actions::LimitBoardToMutualFriends(Toggle(*MarkEachOtherFriend)); }
void UIBoard::OnClickBroadNoticeMessage() { Actions::SetBoardNotices(Toggle(*MarkNotice)); }

}  // namespace talvora

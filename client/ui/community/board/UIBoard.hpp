#pragma once

#include <set>

#include "client/ui/community/board/UIBoardElement.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/InputField.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"

namespace talvora {

// A player's message board, on a page of the mailbox. Visitors write posts, which the board's owner can delete.
class UIBoard : public ScreenPart {
 public:
  void Init(std::int64_t userId);  // shows the page and fetches the board
  void OnCompleteActiveAnimation() { SetScrolling(!posts_.empty()); }
  void SetScrolling(bool scrolls) { Scroll->setEnabled(scrolls); }

  void onCreated() override;

 private:
  void OnShown() override;
  void OnHidden() override;

  Routine Load();
  void ShowNewestFirst();
  void ShowPosts();
  void FillRow(int row, Object& view);

  bool OnValidateInput(const std::string& text) const;
  void EndEdit(const std::string& message);
  Routine Write(std::string message);

  void SetDelectCheckCallback(const std::string& uid, bool isChecked);
  void OnClickSend() { EndEdit(Input->text()); }
  void OnClickSelectAll();
  void OnClickDelete();
  void OnClickBroadEachOtherFriend();
  void OnClickBroadNoticeMessage();

  Ref<InputField> Input;
  Ref<Object> InputDim, OwnerControls, EmptyNote;
  // Check marks, active while the option beside them is on.
  Ref<Object> MarkSelectAll, MarkEachOtherFriend, MarkNotice;
  Ref<ScrollRect> Scroll;
  Ref<InfiniteScroll> List;
  Ref<UIBoardElement> RowPattern;

  std::int64_t userId_ = 0;
  std::vector<Proto_Board> posts_;  // oldest first
  std::set<std::string> selected_;  // post ids

  DESCRIBE(FIELDS(Input, InputDim, OwnerControls, EmptyNote, MarkSelectAll, MarkEachOtherFriend, MarkNotice, Scroll,
                  List, RowPattern),
           OPERATIONS(OnClickSend, OnClickSelectAll, OnClickDelete, OnClickBroadEachOtherFriend,
                      OnClickBroadNoticeMessage))
};

}  // namespace talvora

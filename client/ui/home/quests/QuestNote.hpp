#pragma once

#include "client/state/quests/QuestState.hpp"
#include "client/ui/home/quests/QuestTerms.hpp"

namespace talvora {

// A slot of the quest board. The quest is null if the slot is empty.
class QuestNote : public Component {
 public:
  enum class View { Empty, Waiting, Open, Cover };

  void Show(const QuestState::Quest* quest);
  void ShowCover() { SetView(View::Cover); }
  void ShowRemainingTime(std::int32_t seconds);
  void SetSelected(bool isSelected) { SelectedImage->setActive(isSelected); }
  void SetCompleteEffect(bool isOn);

  View ShownView() const { return view_; }
  // True if calling Show with this quest wouldn't change anything.
  bool IsUpToDate(const QuestState::Quest* quest) const;

  void onCreated() override;

 private:
  void SetView(View view);

  Ref<Object> SelectedImage, EmptyContent, WaitingContent, QuestInfoContent, QuestCoverImage;
  Ref<Object> QuestInfoHardImage, QuestInfoCompleteImage;
  Ref<Image> QuestInfoNpcImage;
  Ref<Text> RemainTimeText, GoldText, ExpText;

  Ref<Object> completeEffect_;
  View view_ = View::Empty;
  std::int32_t serial_ = -1, remainTime_ = -1;

  DESCRIBE(FIELDS(SelectedImage, EmptyContent, WaitingContent, QuestInfoContent, QuestCoverImage, QuestInfoHardImage,
                  QuestInfoCompleteImage, QuestInfoNpcImage, RemainTimeText, GoldText, ExpText))
};

}  // namespace talvora

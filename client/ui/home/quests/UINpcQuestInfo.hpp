#pragma once

#include "client/state/quests/QuestState.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/home/quests/QuestTerms.hpp"

namespace talvora {

// The quest that a character on a map offers. Event scripts can't remove the quest while this popup is open.
class UINpcQuestInfo : public Screen<UINpcQuestInfo, Layer::Popup> {
 public:
  static constexpr std::string_view Path = "UI/Default/";

  void Init(std::int32_t questSerial, Action<> acceptCallback);
  void Refresh();

 private:
  void OnHidden() override;
  void OnClickAccept();
  void OnClickRefuse() { Close({}); }
  void OnClickDim() { OnClickRefuse(); }

  Ref<QuestTerms> Terms;
  Ref<Image> NpcImage;

  std::int32_t questSerial_ = -1;
  QuestState::QuestPtr locked_;
  Action<> acceptCallback_;

  DESCRIBE(FIELDS(Terms, NpcImage), OPERATIONS(OnClickAccept, OnClickRefuse, OnClickDim))
};

}  // namespace talvora

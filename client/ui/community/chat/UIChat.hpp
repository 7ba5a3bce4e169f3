#pragma once

#include <vector>

#include "client/ui/community/chat/ChatSenderPopup.hpp"
#include "client/ui/community/chat/ChatSession.hpp"
#include "client/ui/kit/TabStrip.hpp"
#include "client/ui/kit/UnevenList.hpp"
#include "client/ui/scenes/ways/DisplayScreens.hpp"
#include "engine/ui/widgets/InputField.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"

namespace talvora {

// The chat window. Opening it starts the ChatSession, which keeps running when the window is closed.
class UIChat : public Screen<UIChat>, public IChatScreen {
 public:
  static constexpr ScreenPolicy Policy{.MayBeCovered = false, .HidesOnLeaving = GameArea::Village | GameArea::Map};

  void OnCompleteActiveAnimation(UIAnimationMark) override { Scroll->setVertical(true); }
  const std::optional<std::string>& GetLastMessage() const override { return ChatSession::Instance().GetLastMessage(); }

  void onLateUpdate() override;

 private:
  void OnShown() override;
  void OnHidden() override;
  void OnConnectionLost(const std::string& reason);
  void OnClose();
  void OnClickClose() { OnClose(); }
  void OnClickDim() { OnClose(); }

  void ShowTab();
  void UpdateAndScrollToEnd();
  void FillRow(int index, Object& view);
  void SenderClickCallback(const ChatLine& line);

  void ShowInput();
  void EndEditChatMessage(const std::string& text);
  void OnClickSend() { EndEditChatMessage(InputMessage->text()); }

  void OnClickChangeChannel() { ChannelPopup->setActive(true); }
  void OnClickPopupClose();
  void EndEditChagneChannel(const std::string& text);
  void OnClickEnterChannel();

  Ref<TabStrip> Tabs;
  Ref<Text> TextChannel, TextPlaceholder;
  Ref<Object> ChannelDim, ChannelPopup;
  Ref<InputField> InputMessage, InputChannel;
  Ref<ScrollRect> Scroll;
  Ref<UnevenList> List;
  Ref<ChatSenderPopup> SenderPopup;

  ChatSession::Lines lines_;
  std::vector<float> heights_;  // height of each line, so that a line is measured only once
  bool hasChanged_ = false;     // the list is updated at most once per frame
  bool lackedGuild_ = false;
  std::string keptText_;  // what the player was writing when opening the tab of a missing guild
  std::string newChannel_;

  DESCRIBE(FIELDS(Tabs, TextChannel, TextPlaceholder, ChannelDim, ChannelPopup, InputMessage, InputChannel, Scroll,
                  List, SenderPopup),
           OPERATIONS(OnClickClose, OnClickDim, OnClickSend, OnClickChangeChannel, OnClickPopupClose,
                      OnClickEnterChannel))
};

}  // namespace talvora

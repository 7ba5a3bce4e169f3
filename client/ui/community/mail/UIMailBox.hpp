#pragma once

#include <array>
#include <deque>

#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/ui/community/board/UIBoard.hpp"
#include "client/ui/community/mail/MailLists.hpp"
#include "client/ui/kit/TabStrip.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"

namespace talvora {

// The mailbox. Has three tabs for mail and one for the message board. In a friend's village, it shows only the friend's
// message board.
class UIMailBox : public Screen<UIMailBox, Layer::Sub>, public IBuildingScreen {
 public:
  using MailTab = MailLists::MailTab;
  using MailKind = CommunityTables::Mail::MailKind;
  static constexpr std::string_view Path = "UI/Default/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false, .HidesOnLeaving = GameArea::Any};

  void OpenForBuilding(std::int32_t buildingId) override;
  // Fetches the number of mails. Then updates the badges on the tabs, and the sign over the mailbox in the village. Can
  // be called while this screen is hidden.
  void RequestMailCount(bool sendImmediately);
  void OnClickClose();

 private:
  static constexpr int BoardTab = static_cast<int>(MailTab::Max);

  void OnShown() override;
  void OnHidden() override;
  void OnCompleteActiveAnimation() { Board->OnCompleteActiveAnimation(); }

  void ShowCounts(const std::vector<std::int32_t>& countsByKind);
  void Count(MailKind kind, std::int32_t change);
  MailTab FirstTabWithMail() const;
  void ShowBadge(int tab, bool hasNews);
  void UpdateBuildingSign() const;

  void OnChooseTab(int tab);
  void OnClickTabButton(MailTab tab);
  void OnClickBoardTab();
  void ShowList();

  void RecevieMailCallback(std::int32_t mailId);
  void OnClickReceiveAll();
  void OnReceivedAllOfKind();
  void RemoveExpired();
  void RemoveClaimed(const Proto_MailReward& taken, std::uint8_t kind);
  void ShowClaimed();
  Routine WaitReceiveMail();
  void OnClickDim() { OnClickClose(); }

  Ref<TabStrip> Tabs;
  std::vector<Ref<Object>> Badges;  // one for each tab
  Ref<Object> MailPage, EmptyNote, ReceiveAllDim;
  Ref<MultiLanguageText> mailCountText;
  Ref<Text> mailReceiveText;
  Ref<InfiniteScroll> infiniteContents;
  Ref<UIBoard> Board;

  MailLists mails_;
  MailTab tab_ = MailTab::FriendPoint;
  std::array<std::int32_t, BoardTab> counts_{};  // number of mails on each tab
  std::deque<std::string> receivedTexts_;        // each is shown for a second
  std::size_t kindsAwaited_ = 0;                 // pending answers to "receive all"
  std::int64_t userId_ = 0;                      // the owner of the board

  DESCRIBE(FIELDS(Tabs, Badges, MailPage, EmptyNote, ReceiveAllDim, mailCountText, mailReceiveText, infiniteContents,
                  Board),
           OPERATIONS(OnClickReceiveAll, OnClickClose, OnClickDim))
};

}  // namespace talvora

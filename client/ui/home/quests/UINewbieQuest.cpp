/*
 * Runs the board of daily quests: tabs select a day, the list shows its quests sorted by state,
 * and the progress over all days unlocks the final cart. Init draws the state already known and
 * can request a newer one, which is drawn on arrival. A claim passes through OnClickNewbieQuest,
 * WaitClearEffect and OnClearCompleted, and stays in claiming_ meanwhile, so that OnHidden can
 * finish it early. A separate routine keeps the remaining time current.
 */
#include "client/ui/home/quests/UINewbieQuest.hpp"

#include "client/actions/Verdict.hpp"
#include "client/actions/quests/NewbieQuests.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/masterdata/tables/QuestTables.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/telemetry/milestones/EventReceiver.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/scenes/ICartScreens.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "engine/base/Format.hpp"
#include "engine/ui/Refusal.hpp"

namespace talvora {
namespace {

using NewbieQuestPtr = NewbieQuestState::NewbieQuestPtr;

// Completed quests come first, claimed ones last.
NewbieQuestState::NewbieQuestList SortedNewbieQuests(std::int32_t day) {
  auto quests = NewbieQuests().GetNewbieQuestWithDay(day);
  std::ranges::sort(quests, {}, [](const NewbieQuestPtr& quest) {
    // false sorts before true: completed quests give (false, false), unfinished ones (false,
    // true), and claimed ones start with true. The id breaks ties, so equal states keep a fixed
    // order.
    return std::tuple(quest->Received(), !quest->IsCompleted(), quest->QuestId());
  });
  return quests;
}

// Returns true if the time is over and the player has been told, in which case the caller must
// stop.
bool ShowMessageIfNewbieTimeIsOver() {
  if (!NewbieQuestState::IsNewbieQuestFinished()) return false;
  Popups::ShowAlertPopup(Popups::ButtonType::Confirm, TextOf("EVENT_TIMEOUT"));
  return true;
}

std::int32_t NewbieCartId() { return PlayerRows().PlayerSettings()->NewbieQuestCartId; }

}  // namespace

void UINewbieQuest::OnShown() {
  // A changed quest refreshes only the progress. Rows change places in OnClearCompleted, or when
  // the whole list is rebuilt.
  Listen(NewbieQuests().OnChangeNewbieQuest, &UINewbieQuest::RefreshProgress);
  Listen(Game().OnNewDay, &UINewbieQuest::FetchQuests);
  Listen(Days->Chosen, &UINewbieQuest::Refresh);
}

void UINewbieQuest::OnHidden() {
  // Gives claims whose animation was cut short the refresh that OnClearCompleted would have done.
  // The list is emptied first, so none is handled twice here.
  for (const Quest& quest : std::exchange(claiming_, {})) quest->Refresh();
}

void UINewbieQuest::Init(bool sendRequest) {
  ShowToday();
  ModelViewer->get<ICartModelViewer>()->SetCart(NewbieCartId(), 0);
  start(*this, RefreshTime());
  if (sendRequest) FetchQuests();
}

void UINewbieQuest::FetchQuests() {
  NewbieQuests().RequestNewbieQuestList(true).then(*this, [this](const auto&) {
    // The reply can arrive after the screen was hidden. If it is still shown, it returns to the
    // tab of the current day.
    if (IsShown()) ShowToday();
  });
}

void UINewbieQuest::ShowToday() {
  // Days count from 1 and tabs from 0, so day 3 selects tab 2. SelectedDay does the reverse.
  Days->Select(NewbieQuests().GetNewbieQuestCurrentDay() - 1);
  Refresh();
}

void UINewbieQuest::Refresh() {
  RefreshTab();
  RefreshList();
  RefreshProgress();
}

void UINewbieQuest::RefreshTab() {
  using State = NewbieQuestState::NewbieQuestStateOfDay;
  // The day advances together with the tabs, so the order of the tabs in the template defines
  // their days.
  for (std::int32_t day = 1; const Ref<Button>& button : Days->Tabs) {
    const Object& tab = button->object();
    const State state = NewbieQuests().GetNewbieQuestStateOfDay(day);
    tab.child("Label")->get<Text>()->setText(formatText(TextOf("NEWBIE_QUEST_DAY"), day));
    tab.child("Clear")->setActive(state == State::Clear);
    tab.child("Lock")->setActive(day > NewbieQuests().GetNewbieQuestCurrentDay());
    tab.child("Alert")->setActive(state == State::New);
    ++day;
  }
}

void UINewbieQuest::RefreshList() {
  const auto quests = SortedNewbieQuests(SelectedDay());
  // Days that haven't begun yet show a note.
  EmptyNote->setActive(SelectedDay() > NewbieQuests().GetNewbieQuestCurrentDay());
  List->Init();
  List->AddItems(std::vector<InfiniteScrollEx::ItemInfo>(quests.begin(), quests.end()), true);
}

void UINewbieQuest::RefreshProgress() {
  const std::int32_t received = NewbieQuests().GetNewbieQuestReceivedCount(), all = QuestRows().GetNewbieQuestCount();
  const auto cart = CartRows().GetCart(NewbieCartId());
  TextRewardDesc->setText(formatText(TextOf("NEWBIE_QUEST_REWARD_DESC"), cart ? cart->Name() : ""));
  // Without quests in the table, the division would be by zero. With 3 of 12 rewards received, the
  // bar is filled to 0.25.
  ImageProgressBar->setFillAmount(all > 0 ? static_cast<float>(received) / static_cast<float>(all) : 0);
  TextProgressValue->setText(formatText("{0}/{1}", received, all));
  // The progress gives way to the button once every reward has been received. After the cart is
  // claimed too, the button stays visible but can't be used.
  ObjectProgress->setActive(received < all);
  ButtonReceive->object().setActive(received >= all);
  ButtonReceive->setInteractable(!Self().NewbieQuestRewardReceived);
}

Routine UINewbieQuest::RefreshTime() {
  for (;;) {
    const std::int64_t seconds = std::max<std::int64_t>(NewbieQuestState::GetNewbieQuestRemainTime(), 0);
    // Rounds up, so that zero appears only when the time is really over. For example, 90061
    // seconds become 1502 minutes, shown as 1 day, 1 hour and 2 minutes.
    const std::int64_t minutes = (seconds + 59) / 60;
    TextRemainTimeValue->setText(
        formatText(TextOf("NEWBIE_QUEST_REMAIN_TIME_FORMAT"), minutes / 1440, minutes / 60 % 24, minutes % 60));
    // Leaves the loop only after the zeros have been written.
    if (seconds == 0) break;
    co_await forSeconds(0.1f);
  }
  RefreshProgress();
}

void UINewbieQuest::OnClickNewbieQuest(UINewbieQuestElement& element) {
  const Quest quest = element.GetNewbieQuest();
  // The player may have tapped twice.
  if (quest->willReceived()) return Refusal::log(element.object(), "the reward is claimed already");
  if (ShowMessageIfNewbieTimeIsOver()) return;
  // A refused claim ends here, before anything is recorded or animated.
  if (Shortages::Instance().Tell(Actions::LogIfRefused(Actions::CanClaimNewbieQuest(*quest)))) return;
  quest->ReceiveReward(element.object().position());
  // Must be recorded before the animation starts, because OnHidden finds unfinished claims only
  // through this list.
  claiming_.push_back(quest);
  start(*this, WaitClearEffect(quest, element));
}

// Scrolls to the row, and then animates the claim. In the meantime, the row may have disappeared or show another quest.
Routine UINewbieQuest::WaitClearEffect(Quest quest, Ref<UINewbieQuestElement> element) {
  const Future<> isInSight;
  List->ScrollToElementVisiblePosition(element->GetIndex(), {NoOwner, [arrive = isInSight.resolver()] { arrive(); }});
  co_await isInSight;
  // If the row is gone or reused, the animation is skipped, but the claim is still completed
  // below.
  if (element && element->GetNewbieQuest() == quest) co_await forSeconds(element->Clear());
  OnClearCompleted(quest);
}

// Moves just the claimed row instead of rebuilding the list. If A, B and C are listed and A has
// been claimed, the new order is B, C, A, and the row moves from 0 to 2.
void UINewbieQuest::OnClearCompleted(const Quest& quest) {
  std::erase(claiming_, quest);
  // Comes before the sorting, which reads the state of the quest.
  quest->Refresh();
  const auto sorted = SortedNewbieQuests(SelectedDay());
  const auto& rows = List->GetItemInfoList();
  // The quest is missing from both lists if the player has chosen another day in the meantime.
  // Then there is no row to move, but the tabs and progress are still refreshed.
  const auto from = std::ranges::find(rows, quest, [](const auto& row) { return std::any_cast<Quest>(row); });
  const auto to = std::ranges::find(sorted, quest);
  if (from != rows.end() && to != sorted.end() && from - rows.begin() != to - sorted.begin())
    List->MoveItem(static_cast<int>(from - rows.begin()), static_cast<int>(to - sorted.begin()));
  RefreshTab();
  RefreshProgress();
}

Routine UINewbieQuest::OnClickReceive() {
  if (ShowMessageIfNewbieTimeIsOver()) co_return;
  const Verdict verdict = Actions::CanReceiveNewbieCart();
  // Lack of room gets its own popup, so it has to be handled before Tell receives the other
  // verdicts.
  if (verdict.Why == Verdict::Reason::Room) co_return ShowCartLabFullMessage();
  if (Shortages::Instance().Tell(verdict)) co_return;
  // Lives in the routine's frame, and so is held across the wait for the reply until the routine
  // ends.
  const auto busy = BlockTaps();
  const auto reply = Actions::ReceiveNewbieCart();
  const auto cartId = co_await reply;
  if (cartId) {
    ICartScreens::Required().OpenReceivedCart(*cartId);
    EventReceiver::Instance().OnCompleteNewbieQuest();
  }
  // Runs after a failure as well, so the screen shows the current state either way.
  Refresh();
}

void UINewbieQuest::ShowCartLabFullMessage() {
  // The building is looked up only in the village. Without it, the popup merely informs and offers
  // no way to the garage.
  const auto* lab = Game().IsVillage ? Buildings().GetOwnBuilding(BuildingType::CartLab) : nullptr;
  if (!lab)
    return Popups::ShowAlertPopup(Popups::ButtonType::Confirm,
                                  TextOf("COMMON_POPUP_NOT_ENOUGH_INVENTORY_CARTLAB_NO_EXPEND"));
  // Captures the id and not the pointer, because the building may have changed by the time the
  // player answers.
  const auto extend = [this, labId = std::int32_t{lab->UniqueId}] {
    OnClickClose();
    ICartScreens::Required().OpenGarageToExtend(labId);
  };
  Popups::ShowAlertPopup(Popups::ButtonType::ConfirmCancel, TextOf("COMMON_POPUP_NOT_ENOUGH_INVENTORY_CARTLAB"),
                         Popups::IfConfirmed(this, extend));
}

}  // namespace talvora

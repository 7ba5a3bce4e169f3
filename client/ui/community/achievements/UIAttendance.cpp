/*
 * Clones one card per calendar day from a pattern, then paints the cards from the player's
 * attendance count and the attendance reward rows. Refresh() indexes days_ up to Days, so
 * onCreated() must have filled it first. The cards are repainted whenever the screen is shown and
 * once an attendance request has completed.
 */
#include "client/ui/community/achievements/UIAttendance.hpp"

#include "client/actions/social/Claims.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {
namespace {

void ShowRewardOfDay(const Object& day, const Rewards::Reward* reward) {
  constexpr float DecorationScale = 1.3f;  // the largest that fits on the card
  Object& icon = *day.child("Icon");
  icon.setActive(reward != nullptr);
  day.child("Count")->setActive(reward != nullptr);
  if (!reward) return;
  // Sets the scale back to 1 for other rewards, because a card is painted again on each refresh.
  icon.setLocalScale(Vec3(reward->RewardType == RewardType::Deco ? DecorationScale : 1));
  SetSprite(*icon.get<Image>(), ExpandMethods::GetSpriteName(*reward));
  UIExtension::SetText(*day.child("Count"), std::to_string(reward->RewardCount));
}

}  // namespace

void UIAttendance::onCreated() {
  for (int number = 1; number <= Days; ++number) {
    Object& day = world().clone(*DayPattern, DayPattern->parent());
    day.name = "Day" + std::to_string(number);
    UIExtension::SetText(*day.child("Number"), std::to_string(number));
    day.setActive(true);
    days_.emplace_back(day);
  }
}

void UIAttendance::Refresh() {
  const std::int32_t count = Self().GetAttendanceCount();
  attendanceAfterText->Change("ATTENDANCE_MSG", {count});
  const auto& rows = PlayerRows().GetRewardDatas(PlayerTables::RewardCategory::Attendance);
  for (int index = 0; index < Days; ++index) {
    const Object& day = *days_[index];
    // With a count of 3, indexes 0 to 2 get the check mark, and index 2 (day 3) also gets "Today".
    // With a count of 0, no card is marked.
    day.child("Mark")->setActive(index < count);
    day.child("Today")->setActive(index + 1 == count);
    // Days beyond the end of the table get no reward, which hides their icon and count.
    ShowRewardOfDay(day, index < std::ssize(rows) ? rows[index]->RewardItems.Item(0) : nullptr);
  }
}

void UIAttendance::RequestAttendance() {
  if (Actions::HasAttendedToday() || Self().GetAttendanceCount() >= Days) return;
  Actions::Attend(true).then(*this, [this] { Refresh(); });
}

void UIAttendance::OnClickClose() {
  Close();
  std::exchange(OnClose, nullptr)();
}

}  // namespace talvora

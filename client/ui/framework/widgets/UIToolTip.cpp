/*
 * Fills and places a single shared tooltip panel. Each Show function goes through OpenAt, which
 * clears the previous content, and then sets the rows it needs; a row without a value stays
 * hidden. The setters only mark the panel with needsRefresh_, and onLateUpdate then lays it out
 * and positions it once, however many rows have changed. HideToolTip closes the panel at once or
 * after a delay.
 */
#include "client/ui/framework/widgets/UIToolTip.hpp"

#include <algorithm>
#include <glm/common.hpp>
#include <utility>

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/base/Format.hpp"
#include "engine/flow/DelayedCalls.hpp"
#include "engine/ui/Layout.hpp"

namespace talvora {
namespace {

using PositionPivot = UIToolTip::PositionPivot;

constexpr float LongestLine = 440;

Vec2 GetDirection(PositionPivot pivot) {
  switch (pivot) {
    case PositionPivot::Top:
      return {0, 1};
    case PositionPivot::Bottom:
      return {0, -1};
    case PositionPivot::Left:
      return {-1, 0};
    case PositionPivot::Right:
      return {1, 0};
    default:
      return {0, 0};
  }
}

PositionPivot Opposite(PositionPivot pivot) {
  switch (pivot) {
    case PositionPivot::Top:
      return PositionPivot::Bottom;
    case PositionPivot::Bottom:
      return PositionPivot::Top;
    case PositionPivot::Left:
      return PositionPivot::Right;
    case PositionPivot::Right:
      return PositionPivot::Left;
    default:
      return pivot;
  }
}

}  // namespace

UIToolTip* UIToolTip::OpenAt(const Placement& place) {
  auto* tip =
      UIManager::Instance().ActivateUI<UIToolTip>({.anim = UIAnimationType::PopScale2, .sound = SoundClip::None});
  if (!tip) return nullptr;
  // A delayed hide from the previous tooltip would otherwise close this one too early.
  tip->world().service<DelayedCalls>().cancelAll(*tip);
  tip->Reset();
  // Reset leaves Desc1Text out, so it is cleared separately.
  tip->SetDesc1("");
  tip->SetPlacement(place);
  return tip;
}

void UIToolTip::ShowToolTip(std::string_view title, std::string_view desc, int second, const Placement& place) {
  UIToolTip* tip = OpenAt(place);
  if (!tip) return;
  tip->SetTitle(title);
  tip->SetDesc1(desc);
  tip->SetTime(second);
}

void UIToolTip::ShowToolTip(std::string_view text, Placement place) {
  // Changes its own copy of the placement, which is why the parameter is passed by value. The
  // empty title and the time of 0 keep those two rows hidden.
  place.MinHeight = -1;
  ShowToolTip("", text, 0, place);
}

void UIToolTip::ShowItemToolTip(std::int32_t itemId, std::int32_t buildingUID, const Placement& place) {
  if (UIToolTip* tip = OpenAt(place)) tip->InitAsItem(itemId, buildingUID);
}

void UIToolTip::ShowUnitToolTip(std::int32_t unitId, std::int32_t level, const Placement& place, bool ignoreLock,
                                bool birdCamp) {
  if (UIToolTip* tip = OpenAt(place)) tip->InitAsUnit(unitId, level, ignoreLock, birdCamp);
}

void UIToolTip::ShowBabyPiggyToolTip(std::int32_t piggyId, const Placement& place) {
  if (UIToolTip* tip = OpenAt(place)) tip->InitAsBabyPiggy(piggyId);
}

void UIToolTip::HideToolTip(float seconds) {
  UIToolTip* tip = Shown();
  if (!tip) return;
  DelayedCalls& calls = tip->world().service<DelayedCalls>();
  // Cancels an earlier delayed hide first, so the latest call decides when the panel closes.
  calls.cancelAll(*tip);
  if (seconds > 0) return calls.call(*tip, [] { HideToolTip(); }, seconds);
  UIManager::Instance().DeactivateUI<UIToolTip>({.anim = UIAnimationType::PopScale2, .sound = SoundClip::None});
}

void UIToolTip::CancleHideToolTip() { UIManager::Instance().DeactivateUI<UIToolTip>(); }

// Ignores rows that the panel doesn't have, so the setters work with layouts that lack some of
// them. A hidden row keeps its old text, which is replaced when the row is next shown.
void UIToolTip::SetRow(const Ref<Text>& row, bool shown, std::string_view text) {
  if (!row) return;
  row->object().setActive(shown);
  if (shown) row->setText(text);
  needsRefresh_ = true;
}

void UIToolTip::Reset() {
  for (const Ref<Text>& row :
       {TitleText, Desc2Text, PriceText, TimeText, SummonTimeText, SummonCountText, SummonPriceText, HPText, STRText,
        CoolTimeText, ProduceTimeText, ProduceCountText, QuestCountText}) {
    SetRow(row, false, "");
  }
  for (const Ref<Text>& row : ItemTexts) SetRow(row, false, "");
}

void UIToolTip::SetTitle(std::string_view text) { SetRow(TitleText, !text.empty(), text); }

void UIToolTip::SetDesc1(std::string_view text) { SetParagraph(Desc1Text, text); }
void UIToolTip::SetDesc2(std::string_view text) { SetParagraph(Desc2Text, text); }

// Wraps long texts, and keeps the panel narrow for short ones.
void UIToolTip::SetParagraph(const Ref<Text>& row, std::string_view text) {
  // The text must be set before its width is measured. A text 300 wide gets a width of 300, while
  // one 900 wide gets 440 and has to wrap.
  SetRow(row, !text.empty(), text);
  if (row)
    row->object().getOrAdd<LayoutElement>().setPreferredSize({std::min(row->preferredSize().x, LongestLine), -1});
}

// An unknown item hides the row, and an index beyond the rows is ignored. There may be fewer
// images than texts, so the image has its own check.
void UIToolTip::SetItem(std::size_t index, std::int32_t itemId, std::string_view desc) {
  if (index >= ItemTexts.size()) return;
  const auto item = ItemRows().GetItem(itemId);
  SetRow(ItemTexts[index], item != nullptr, desc);
  if (item && index < ItemImages.size())
    ImageExtension::ChangeSprite(*ItemImages[index], item->GetResourceName(), false);
}

void UIToolTip::SetPrice(Currency currency, std::string_view desc) {
  SetRow(PriceText, !desc.empty(), desc);
  if (PriceImage) ImageExtension::ChangeSprite(*PriceImage, ExpandMethods::GetSpriteName(currency), false);
}

void UIToolTip::SetTime(int totalSecond) { SetRow(TimeText, totalSecond > 0, GetTimeString(totalSecond)); }

void UIToolTip::SetProduceTime(double seconds) {
  SetRow(ProduceTimeText, seconds > 0, GetTimeString(static_cast<int>(seconds)));
}

void UIToolTip::SetProduceCount(double count) { SetRow(ProduceCountText, count > 0, formatText("{0}", count)); }

void UIToolTip::SetQuestCount(std::int64_t count, std::int64_t amount) {
  // Colours the amount while it is below the required count: 3 of 5 shows a coloured 3 before
  // "/5". The row is shown even for an amount of 0.
  SetRow(QuestCountText, true,
         formatText(amount < count ? "<color=#B81212>{0}</color>/{1}" : "{0}/{1}", amount, count));
}

void UIToolTip::SetSummonTime(int seconds) { SetRow(SummonTimeText, seconds > 0, std::to_string(seconds)); }
void UIToolTip::SetSummonCount(int count) { SetRow(SummonCountText, count > 0, std::to_string(count)); }
void UIToolTip::SetSummonPrice(std::uint32_t price) {
  SetRow(SummonPriceText, price != 0, ExpandMethods::ToMoneyString(price));
}
void UIToolTip::SetHP(int hp) { SetRow(HPText, hp > 0, std::to_string(hp)); }
void UIToolTip::SetSTR(int str) { SetRow(STRText, str > 0, std::to_string(str)); }
void UIToolTip::SetCoolTime(double seconds) { SetRow(CoolTimeText, seconds > 0, formatText("{0:F2}", seconds)); }

void UIToolTip::SetPlacement(const Placement& place) {
  place_ = place;
  object().getOrAdd<LayoutElement>().setMinSize({place.MinWidth, place.MinHeight});
  needsRefresh_ = true;
}

// Uses at most two units and leaves out a second unit of zero. 150 gives 2 minutes and 30 seconds;
// 7530 gives 2 hours and 5 minutes, as seconds are dropped in the hour branch. Less than a second
// gives an empty text.
std::string UIToolTip::GetTimeString(int total) {
  constexpr int Hour = 3600, Minute = 60;
  const auto text = [](const char* key, int first, int second = 0) {
    return formatText(TextManager::Instance().GetText(key), first, second);
  };
  if (total < 1) return "";
  if (total > Hour) {
    const int minutes = total % Hour / Minute;
    return minutes > 0 ? text("TIME_HOUR_MIN", total / Hour, minutes) : text("TIME_HOUR", total / Hour);
  }
  if (total < Minute) return text("TIME_SEC", total);
  const int seconds = total % Minute;
  return seconds > 0 ? text("TIME_MIN_SEC", total / Minute, seconds) : text("TIME_MIN", total / Minute);
}

void UIToolTip::onLateUpdate() {
  if (std::exchange(needsRefresh_, false)) Refresh();
}

// Places the panel beside its point, or on the opposite side if there isn't enough room. Keeps it inside the screen.
void UIToolTip::Refresh() {
  RectTransform& panel = *rectOf(object());
  // The size depends on rows that have just been changed, so the layout has to be brought up to
  // date before panel.size() is read.
  panel.layoutNow();
  UIManager& ui = UIManager::Instance();
  const Vec2 point = ui.LayerRect(UIManager::Layer::Popup).fromScreen(place_.Position);
  const Rect screen = ui.LayerRect(UIManager::Layer::Main).rect();
  // low and high limit the panel's position, half its size in from the screen's edges.
  const Vec2 half = panel.size() * 0.5f, low = screen.min + half, high = screen.max() - half;
  // Only the axis of the pivot is affected. For Top, a panel 200 by 80 and a Space of 10, away is
  // (0, 40 + 10), so a point at (0, 100) puts the panel at (0, 150).
  const Vec2 side = GetDirection(place_.Pivot), away = side * (half + place_.Space);
  Vec2 place = point + away;
  // Multiplying both sides by the direction lets one comparison serve all four. For Bottom,
  // -place.y > -low.y means that the panel is too low. The other axis compares 0 with 0 and never
  // triggers the flip, nor does a pivot without a direction.
  if (glm::any(glm::greaterThan(side * place, side * (side.x + side.y > 0 ? high : low)))) {
    // Stores the new side, so a later refresh of the same tooltip starts from there instead of
    // from the side without room.
    place_.Pivot = Opposite(place_.Pivot);
    place = point - away;
  }
  // Also covers the case where the opposite side lacks room. The lower limit is applied last, so a
  // panel larger than the screen lines up with the screen's minimum edge.
  panel.setAnchoredPosition(glm::max(glm::min(place, high), low));
}

}  // namespace talvora

#pragma once

#include "client/masterdata/RowKinds.hpp"
#include "client/ui/community/achievements/UIAchievementElement.hpp"
#include "client/ui/kit/ControlLock.hpp"
#include "client/ui/kit/TabStrip.hpp"
#include "client/ui/scenes/ways/DisplayScreens.hpp"

namespace talvora {

// Shows the player's achievements, with a tab for each period. The player can claim their rewards and open the
// attendance calendar.
class UIAchievement : public Screen<UIAchievement, Layer::Sub>, public IAchievementScreen {
 public:
  static constexpr std::string_view Path = "UI/Community/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false};

  void Init(AchievementType type) override;
  void OnClickAchievement(UIAchievementElement& element);

 private:
  void OnShown() override;
  void OnHidden() override { MarkTabAsSeen(); }
  void ShowLocks();
  void OnChangeLevel();
  void Refresh();
  void ShowBadges();
  void ShowAttendance();
  void FillList();
  std::vector<std::int32_t> SortedSerials() const;
  std::vector<std::int32_t> ListedSerials() const;
  void OnChangeAchievement();
  void OnClearCompleted(std::int32_t serial);
  void MarkTabAsSeen();

  void OnClickTab(int tab);
  void OnClickAttendance();
  void OnClickClose() { Close(); }
  void OnClickDim() { Close(); }

  Ref<TabStrip> Tabs;                   // for daily, weekly, permanent and beginner achievements
  std::vector<Ref<Object>> Badges;      // one for each tab
  std::vector<Ref<ControlLock>> Locks;  // shown in place of the first tabs until the player unlocks them
  Ref<InfiniteScrollEx> List;
  Ref<Object> EmptyNote;
  Ref<Button> ButtonAttendance;
  std::optional<AchievementType> type_;  // type of the selected tab; empty before Init

  DESCRIBE(FIELDS(Tabs, Badges, Locks, List, EmptyNote, ButtonAttendance),
           OPERATIONS(OnClickAttendance, OnClickClose, OnClickDim))
};

}  // namespace talvora

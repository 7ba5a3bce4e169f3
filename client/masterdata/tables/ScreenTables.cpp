/*
 * Builds the rows for tips, unlockable elements and main display buttons, and answers which of
 * them suit the current player. While loading, the setters also fill secondary indexes, such as
 * tips by place and buttons by position, so that later queries don't scan whole tables. The tip
 * and element setters clear what they fill. The setter for the main buttons only adds, so
 * InitScreens must run before that table is loaded again.
 */
#include "client/masterdata/tables/ScreenTables.hpp"

#include <algorithm>

#include "client/foundation/helpers/RandomUtils.hpp"
#include "client/masterdata/ColumnText.hpp"
#include "client/masterdata/MasterDataPlayer.hpp"
#include "client/masterdata/TableRows.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/protocol/messages/masterdata/Players.hpp"
#include "client/protocol/messages/masterdata/Quests.hpp"
#include "client/protocol/messages/masterdata/Tutorials.hpp"

namespace talvora {

ScreenTables::RollingTip::RollingTip(const Master_RollingTip& row)
    : Id(row.Id),
      Normal(row.Normal),
      Guild(row.Guild),
      LevelMin(row.LevelMin),
      LevelMax(row.LevelMax),
      text_(row.Text) {
  // Adds one place to the bit set. ShowCase starts at 0, so a tip with Mytown, World and Normal
  // set to 1 ends up as 1 | 4 | 16 = 21, and a tip without any flag stays at 0.
  const auto show = [&](bool isShown, Goto place) {
    if (isShown) ShowCase = Goto{static_cast<std::int32_t>(ShowCase) | static_cast<std::int32_t>(place)};
  };
  show(row.Mytown == 1, Goto::MyVillage);
  show(row.Friendstown == 1, Goto::FriendVilage);
  show(row.World == 1, Goto::World);
  show(row.Dungeon == 1, Goto::Dungeon);
  // Normal and guild tips share the Chat bit. The separate id lists in ScreenTables keep the two
  // kinds apart.
  show(row.Normal == 1 || row.Guild == 1, Goto::Chat);
}

// The Type column becomes the status. The conversion doesn't check that the number is one of the
// named values.
UIControlRow::UIControlRow(const Master_UIControl& row)
    : key_(row.Key),
      requiredPlayerLevel_(row.PlayerLevel),
      requiredBuildingId_(row.BuildingId),
      requiredBuildingLevel_(row.BuildingLevel),
      status_{row.Type} {}

MainUIControlRow::MainUIControlRow(const Master_MainUIControl& row)
    : Index(row.Index),
      Position(row.Position),
      Type{row.Type},
      Priority(row.Priority),
      URL(WebAddressOrEmpty(row.URL)),
      IconName(row.IconName),
      LevelMin(row.LevelMin),
      LevelMax(row.LevelMax),
      PopupType(row.PopupType),
      PopupName(row.PopupName) {
  // A shop id of 0 marks an unused column, so ShopIds holds between zero and three entries.
  for (const std::int32_t shopId : {row.ShopId01, row.ShopId02, row.ShopId03}) {
    if (shopId != 0) ShopIds.push_back(shopId);
  }
}

bool MainUIControlRow::IsActive() const {
  // The level range and the shop items matter only for popups. Both level limits are inclusive,
  // and unlike in the tips, a limit of 0 is taken literally: with LevelMax 0, no level above 0
  // passes.
  if (Type != UiType::Popup) return true;
  const std::int64_t level = CurrentPlayer().Level();
  return level >= LevelMin && level <= LevelMax && IsBuyItems();
}

bool MainUIControlRow::IsBuyItems() const {
  // One item that can still be bought is enough. With an empty ShopIds the result is false, so a
  // popup without shop items is never active.
  return std::ranges::any_of(ShopIds, [](std::int32_t shopId) {
    const auto item = MarketRows().GetShopItem(shopId);
    return item && item->IsBuyTypePossible();
  });
}

void ScreenTables::InitScreens() {
  uiControls_.Clear();
  mainControls_.Clear();
  mainControlsByPosition_.Clear();
  eventControlsByPriority_.Clear();
}

void ScreenTables::SetRollingTips(const Master_RollingTips& table) {
  rollingTips_.Clear();
  normalTipIds_.clear();
  guildTipIds_.clear();
  tipIdsByPlaces_.Clear();
  for (const Master_RollingTip& row : table.Data) {
    const auto tip = AddRow<Rows::Unique>(rollingTips_, row.Id, row);
    if (row.Normal == 1) normalTipIds_.push_back(row.Id);
    if (row.Guild == 1) guildTipIds_.push_back(row.Id);
    // Tips with exactly the same set of places share a group. A tip for World and Chat goes under
    // 20, not under both 4 and 16.
    tipIdsByPlaces_[tip->ShowCase].push_back(row.Id);
  }
}

void ScreenTables::SetUIControlData(const Master_UIControls& table) {
  uiControls_.Clear();
  for (const Master_UIControl& row : table.Data) AddRow<Rows::Unique>(uiControls_, row.Key, row);
}

void ScreenTables::SetMainUIControlData(const Master_MainUIControls& table) {
  for (const Master_MainUIControl& row : table.Data) {
    const auto control = AddRow<Rows::ActiveFirst>(mainControls_, row.Index, row);
    // AddRow may return no row for an entry, which must then stay out of the position and priority
    // indexes too.
    if (!control) continue;
    mainControlsByPosition_[control->Position].push_back(control);
    // Priority is the key for looking up event buttons, so two of them can't share a value.
    // Buttons at other positions may.
    if (control->Position == EventsPosition && !eventControlsByPriority_.Add(control->Priority, control)) {
      throw MasterDataError("has two event buttons with the same priority");
    }
  }
}

std::int32_t ScreenTables::GetRandomGotoRollingTip(RollingTip::Goto value) const {
  const auto bits = [](RollingTip::Goto places) { return static_cast<std::int32_t>(places); };
  const std::int64_t level = CurrentPlayer().Level();
  for (const auto& [places, ids] : tipIdsByPlaces_) {
    // The group must cover all requested places. A request for World (4) matches group 20, since
    // 20 & 4 = 4, but not group 16.
    if ((bits(places) & bits(value)) != bits(value)) continue;
    IdList fitting;
    for (const std::int32_t id : ids) {
      const auto tip = GetRollingTip(id);
      // A limit below 1 means that there is no limit. With LevelMin 10 and LevelMax 0, the tip
      // fits level 10 and everything above it.
      if ((tip->LevelMin < 1 || level >= tip->LevelMin) && (tip->LevelMax < 1 || level <= tip->LevelMax)) {
        fitting.push_back(id);
      }
    }
    // Tips are grouped by the places where they are shown. If none in this group fits the player's level, don't search
    // the other groups.
    return fitting.empty() ? 0 : RandomUtils::Random(fitting);
  }
  return 0;
}

RowPtr<MainUIControlRow> ScreenTables::GetMainUiControlPositionIndex(std::int32_t position, std::int32_t index) const {
  const RowList<MainUIControlRow>& controls = GetMainUiControls(position);
  return index >= 0 && index < std::ssize(controls) ? controls[index] : nullptr;
}

bool ScreenTables::IsPositionMainUiControlActive(std::int32_t position) const {
  const RowList<MainUIControlRow>& controls = GetMainUiControls(position);
  if (controls.empty()) return false;
  // With two or more events, the button shows without a look at any of them, even if each is
  // inactive. A single event, or a button at another position, is decided by the first row's
  // IsActive.
  return (position == EventsPosition && controls.size() > 1) || controls.front()->IsActive();
}

bool ScreenTables::IsPositionMainUiControlActive(std::int32_t position, std::int32_t index) const {
  const auto control = GetMainUiControlPositionIndex(position, index);
  return control && control->IsActive();
}

}  // namespace talvora

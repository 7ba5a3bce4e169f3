/*
 * Fills the guild war map and passes taps on its areas to the area popup. SetMode stores the mode,
 * shows the panel that belongs to it, and then refreshes the guild's texts and the area elements.
 * An element receives its id and a callback from UpdateDefenceArea. A tap sends that id back to
 * OnClickDefenceArea, which adds the current mode.
 */
#include "client/ui/community/guild/war/UIGuildBattleAreaMapPopup.hpp"

#include <algorithm>

#include "client/ui/community/guild/common/GuildViews.hpp"
#include "client/ui/community/guild/troops/UIGuildBattleManageGuildReinforcementUnitPopup.hpp"
#include "client/ui/community/guild/war/UIGuildBattleManageDefenceAreaPopup.hpp"
#include "client/ui/community/guild/war/UIGuildBattlePresentConditionPopup.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {

void UIGuildBattleAreaMapPopupAreaElement::Init(std::uint32_t areaId, Action<std::uint32_t> callback) {
  using State = UIGuild::DefenceAreaState;
  areaId_ = areaId;
  callback_ = std::move(callback);
  const bool isOfMaster = areaId == GuildArea::OfMaster;
  // The condition covers both tests, so without a guild the master's area is assigned to 0 and no
  // null guild is dereferenced.
  AssignToUser(isOfMaster && OwnGuild() ? OwnGuild()->GetGuildMasterId() : 0);
  // Show a made-up state, because the server doesn't send the real one.
  SetAreaState(isOfMaster ? State::Deploying : static_cast<State>(areaId % 4));
}

// The state's number indexes both arrays, so their order must follow the enum. The area number is
// written before the range check, so a state outside the arrays still updates the number but
// leaves the old words and picture.
void UIGuildBattleAreaMapPopupAreaElement::SetAreaState(UIGuild::DefenceAreaState state) {
  static constexpr const char* Pictures[]{"Guild_Area_Free", "Guild_Area_Open", "Guild_Area_Forming",
                                          "Guild_Area_Manned"};
  static constexpr const char* Words[]{"GUILD_AREA_ASSIGNABLE", "GUILD_AREA_DEPLOYABLE", "GUILD_AREA_DEPLOYING",
                                       "GUILD_AREA_DEPLOYED"};
  ShowNumber(*TextArea, areaId_);
  const auto index = static_cast<std::size_t>(state);
  if (index >= std::size(Pictures)) return;
  TextState->setText(TextOf(Words[index]));
  SetSprite(*ImageState, Pictures[index]);
}

void UIGuildBattleAreaMapPopup::SetMode(UIGuild::BattleMode mode) {
  // Must be set first, because UpdateGuildInfo reads it to choose which panel's texts to fill.
  battleMode_ = mode;
  DefenceMode->setActive(mode == UIGuild::BattleMode::Defence);
  AttackMode->setActive(mode == UIGuild::BattleMode::Attack);
  UpdateGuildInfo();
  UpdateDefenceArea();
}

void UIGuildBattleAreaMapPopup::UpdateGuildInfo() {
  constexpr int Conquered = 0, Conquerable = 40;
  const GuildInfoPtr guild = OwnGuild();
  if (!guild) return;
  if (battleMode_ == UIGuild::BattleMode::Attack) {
    ShowPlayerText(*TextEnemyGuildName, "?");  // there is no opponent until guild wars exist
    ShowPlayerText(*TextMyGuildName, guild->GetName());
    SliderQuanquer->setRange(0, Conquerable);
    SliderQuanquer->setValue(Conquered);
    ShowNumber(*TextCurrQuanqueredAreaCount, Conquered);
    ShowNumber(*TextTotalAreaCount, Conquerable);
    TextMessage->setText(TextOf("GUILD_WAR_SOON"));
  } else if (battleMode_ == UIGuild::BattleMode::Defence) {
    ShowGuildMark(*ImageGuildMark, guild->GetLevel());
    TextGuildLevel->setText(formatText("LV {0}", guild->GetLevel()));
    ShowPlayerText(*TextGuildName, guild->GetName());
    TextGuildRank->setText(formatText(TextOf("GUILD_PLACE"), guild->GetRank()));
  }
}

void UIGuildBattleAreaMapPopup::UpdateDefenceArea() {
  // Sectors count from 1 but the vector from 0. Taking the smaller limit keeps the index valid if
  // there are fewer groups than SectorMax.
  for (std::uint32_t sector = 1; sector <= std::min(GroupSector.size(), SectorMax); ++sector) {
    std::uint32_t location = 0;
    for (auto* area : GroupSector[sector - 1]->getAllInChildren<UIGuildBattleAreaMapPopupAreaElement>(true)) {
      // Numbers the elements in the order they are found and hides those beyond the sector's size.
      // In sector 2, the first two get the ids 201 and 202, and a third would be hidden.
      const bool exists = ++location <= sector;
      area->object().setActive(exists);
      if (exists) area->Init(GuildArea::Id(sector, location), {this, &UIGuildBattleAreaMapPopup::OnClickDefenceArea});
    }
  }
}

void UIGuildBattleAreaMapPopup::OnClickDefenceArea(std::uint32_t areaId) {
  OpenPopup<UIGuildBattleManageDefenceAreaPopup>().Init(areaId, battleMode_);
}

void UIGuildBattleAreaMapPopup::OnClickGuildReinforcement() {
  OpenPopup<UIGuildBattleManageGuildReinforcementUnitPopup>().Init();
}
void UIGuildBattleAreaMapPopup::OnClickPresentCondition() { OpenPopup<UIGuildBattlePresentConditionPopup>().Init(); }

}  // namespace talvora

/*
 * Builds the popup for one area. Init chooses between the member list and the deployment panel,
 * then SetAreaState picks DefenceControls or AttackControls by mode. Those two just return a
 * description of the buttons and the message, and ShowArea applies it to the widgets. Selecting a
 * member redraws the list and the controls with the state unchanged. Taps on the buttons lead to
 * requests, other popups or closing.
 */
#include "client/ui/community/guild/war/UIGuildBattleManageDefenceAreaPopup.hpp"

#include "client/state/player/PlayerState.hpp"
#include "client/state/social/GuildState.hpp"
#include "client/ui/community/guild/common/GuildViews.hpp"
#include "client/ui/community/guild/troops/UIGuildBattleManageDeploymentPopup.hpp"
#include "client/ui/community/guild/war/GuildBattlePopups.hpp"
#include "client/ui/community/guild/war/UIGuildBattleAreaMapPopup.hpp"
#include "client/ui/kit/BirdPlate.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {
namespace {

using AreaPopup = UIGuildBattleManageDefenceAreaPopup;

}  // namespace

void UIGuildBattleManageDefenceAreaPopupMemberElement::Init(const GuildMemberInfo& member, bool isSelected,
                                                            Action<> onSelect) {
  constexpr Colour Blue{0.55f, 0.78f, 1}, White{1, 1, 1};
  onSelect_ = std::move(onSelect);
  Card->Show(member);
  ImageBG->setColour(isSelected ? Blue : White);
}

void UIGuildBattleManageDefenseAreaPopupBirdElement::Init(std::int32_t id, Action<std::int32_t> onClickCallback) {
  id_ = id;
  onClickCallback_ = std::move(onClickCallback);
  // Forgets the previous bird's count, so that onUpdate writes the number even if the new bird has
  // the same count.
  unitCount_.reset();
  const auto row = GuildBirds::OwnedLevelRow(id);
  UnitIconBackImage->object().setActive(row != nullptr);
  EmptyImage->setActive(!row);
  if (!row) return;
  ShowBirdPlate(id, *UnitIconBackImage, UnitLevelNumText.get());
  SetSprite(*UnitIconImage, row->GetResourceName());
  UnitLevelNumText->setText(formatText("Lv.{0}", row->GetLevel()));
  onUpdate();
}

void UIGuildBattleManageDefenseAreaPopupBirdElement::onUpdate() {
  // An empty unitCount_ differs from any number, so the first call after Init writes the text.
  // Later calls write it when the owned count has changed.
  if (!GuildBirds::IsOwned(id_) || unitCount_ == GuildBirds::OwnedCount(id_)) return;
  unitCount_ = GuildBirds::OwnedCount(id_);
  ShowNumber(*UnitCountNumText, *unitCount_);
}

void UIGuildBattleManageDefenseAreaPopupBirdElement::OnClick() {
  if (GuildBirds::IsOwned(id_)) onClickCallback_(id_);
}

// A guild master in Defence mode opens area 101 with themselves selected, the deployment panel and
// Deploying. The same master opens area 203 with nobody selected, the member list and Assignable.
// Every other case gets the deployment panel, nobody selected and Assignable. The fields are set
// first, because the calls at the end read them.
void AreaPopup::Init(std::uint32_t areaId, UIGuild::BattleMode battleMode) {
  areaId_ = areaId;
  battleMode_ = battleMode;
  const bool leads = battleMode == UIGuild::BattleMode::Defence && Self().IsGuildMaster;
  const bool isOwnArea = leads && areaId == GuildArea::OfMaster;
  selectedMemberId_ = isOwnArea ? Self().MemberId : 0;
  leads && !isOwnArea ? ShowAndUpdateMemberList() : ShowAndUpdateDeployInfo();
  SetAreaState(isOwnArea ? AreaState::Deploying : AreaState::Assignable);
}

void AreaPopup::SetAreaState(AreaState state) {
  areaState_ = state;
  battleMode_ == UIGuild::BattleMode::Attack ? UpdateEnemyDefenceAreaInfo() : UpdateDefenceAreaInfo();
}

void AreaPopup::SetSelectedMemberID(std::int64_t memberId) {
  selectedMemberId_ = memberId;
  ShowAndUpdateMemberList();
  // Goes straight to the defence controls, because Init shows the member list in Defence mode
  // only.
  UpdateDefenceAreaInfo();
}

void AreaPopup::ShowAndUpdateMemberList() {
  // Must be read before the list is activated below. A list that is already open keeps its
  // position, so a tap on a member doesn't jump back to the start.
  const Scroll scroll = MemberList->isActiveSelf() ? Scroll::Stay : Scroll::ToStart;
  MemberList->setActive(true);
  DeployInfo->setActive(false);
  ShowRows<UIGuildBattleManageDefenceAreaPopupMemberElement>(
      *InfiniteScrollMemberList, Guilds().GetMyGuildMemberInfos(), scroll, [this](auto& row, const auto& member) {
        const std::int64_t id = member->GetId();
        // The callback keeps a copy of the id, because it runs after this lambda has returned.
        row.Init(*member, id == selectedMemberId_, {this, [this, id] { SetSelectedMemberID(id); }});
      });
}

void AreaPopup::ShowAndUpdateDeployInfo() {
  MemberList->setActive(false);
  DeployInfo->setActive(true);
  Driver->Show(Self().DriverUnitId, "LV {0}");
  for (auto* slot : DeployedUnits->getAllInChildren<UIGuildBattleManageDefenseAreaPopupBirdElement>(false))
    slot->Init(0, {this, &AreaPopup::OnClickDeployedUnit});
}

AreaPopup::Controls AreaPopup::DefenceControls() const {
  const bool isMaster = Self().IsGuildMaster;
  // On the master's area, a member can decline until the state is Deployed, while the master sees
  // that button disabled.
  if (areaId_ == GuildArea::OfMaster) {
    return {
        .Left = {"GUILD_DECLINE", &AreaPopup::OnClickDeclineRequest, !isMaster && areaState_ != AreaState::Deployed},
        .Right = {"GUILD_FORM", &AreaPopup::OnClickDeployUnit},
        .Message = "GUILD_FORM_TROOPS"};
  }
  // An empty result hides the three buttons and clears the message.
  if (!isMaster) return {};

  // Keeps both buttons visible and varies which can be pressed. With a member selected in
  // Deployable, only the request can; in Deploying, only the cancellation.
  const auto requesting = [](bool mayCancel, bool mayRequest, const char* message) {
    return Controls{.Left = {"GUILD_CANCEL_REQUEST", &AreaPopup::OnClickCancelRequest, mayCancel},
                    .Right = {"GUILD_REQUEST_FORMING", &AreaPopup::OnClickRequestDeployUnit, mayRequest},
                    .Message = message};
  };
  switch (areaState_) {
    case AreaState::Assignable:
      return {.Single = {"GUILD_ADD_AREA", &AreaPopup::OnClickAddDefenceArea}, .Message = "GUILD_ADD_AREA_FIRST"};
    case AreaState::Deployable:
      return selectedMemberId_ == 0 ? requesting(false, false, "GUILD_SELECT_MEMBER")
                                    : requesting(false, true, "GUILD_ASK_MEMBER");
    case AreaState::Deploying:
      return requesting(true, false, "GUILD_BEING_FORMED");
    default:
      return {};
  }
}

AreaPopup::Controls AreaPopup::AttackControls() const {
  // Init selects nobody in Attack mode, so the popup opens with this closing button.
  if (selectedMemberId_ == 0) return {.Single = {"GUILD_CONFIRM", &AreaPopup::OnClickClose}};
  return {.Single = {"GUILD_ATTACK", &AreaPopup::OnClickAttack, areaState_ == AreaState::Deployable},
          .Message = "GUILD_AREA_POINTS"};
}

void AreaPopup::ShowArea(const Controls& controls) {
  TextAreaNumber->setText(formatText("{0}-{1}", GuildArea::SectorOf(areaId_), GuildArea::Location(areaId_)));
  const auto member = Guilds().GetMyGuildMemberInfo(selectedMemberId_);
  Member->object().setActive(member != nullptr);
  if (member) Member->Show(*member);
  TextDefenceAttend->setText(member ? formatText(TextOf("GUILD_DEFENCE_COUNT"), member->GetContrubutionGold()) : "");
  TextDefenceRate->setText(member ? formatText(TextOf("GUILD_DEFENCE_RATE"), member->GetContrubutionPoint()) : "");

  SetUpButton(*ButtonSingle, controls.Single);
  SetUpButton(*ButtonLeft, controls.Left);
  SetUpButton(*ButtonRight, controls.Right);
  TextMessage->setText(controls.Message ? TextOf(controls.Message) : "");
}

void AreaPopup::SetUpButton(Button& button, const Choice& choice) {
  button.object().setActive(choice.Label != nullptr);
  if (!choice.Label) return;
  button.object().getInChildren<Text>()->setText(TextOf(choice.Label));
  button.setInteractable(choice.IsInteractable);
  // Copies the member pointer, because `choice` belongs to a temporary Controls that is gone when
  // the button is tapped. A Choice with a label must also have an action, which is called here
  // without a null test.
  UIExtension::SetOnClick(button.object(), {this, [this, onClick = choice.OnClick] {
                                              if (AcceptsTap(object())) (this->*onClick)();
                                            }});
}

void AreaPopup::OnClickAddDefenceArea() {
  OnSuccess(Actions::PurchaseOutpost(), [this] { OpenPopup<UIGuildBattleDefenceAddDefenceAreaResultPopup>(); });
}

void AreaPopup::OnClickDeclineRequest() { Actions::LeaveOutpost(); }

void AreaPopup::OnClickRequestDeployUnit() {
  // The request takes the two parts of the id, such as 3 and 4 for area 304. DefenceControls
  // enables the button only once a member is selected, so the member id isn't 0.
  Actions::AssignToOutpost(GuildArea::SectorOf(areaId_), GuildArea::Location(areaId_), selectedMemberId_);
}

void AreaPopup::OnClickCancelRequest() {
  Actions::RemoveFromOutpost(GuildArea::SectorOf(areaId_), GuildArea::Location(areaId_));
}

void AreaPopup::OnClickDeployUnit() {
  OpenPopup<UIGuildBattleManageDeploymentPopup>().Init(areaId_);
  Hide();
}

}  // namespace talvora

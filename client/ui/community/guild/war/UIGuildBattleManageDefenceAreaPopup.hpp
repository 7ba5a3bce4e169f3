#pragma once

#include <optional>

#include "client/ui/community/guild/UIGuild.hpp"
#include "client/ui/community/guild/common/GuildMemberCard.hpp"
#include "client/ui/community/guild/troops/GuildBirds.hpp"

namespace talvora {

class UIGuildBattleManageDefenceAreaPopupMemberElement : public GuildPart {
 public:
  void Init(const GuildMemberInfo& member, bool isSelected, Action<> onSelect);

 private:
  void OnClick() { Action<>{onSelect_}(); }

  Action<> onSelect_;

  Ref<Image> ImageBG;
  Ref<GuildMemberCard> Card;

  DESCRIBE(FIELDS(ImageBG, Card), OPERATIONS(OnClick))
};

// A kind of bird that defends an area.
class UIGuildBattleManageDefenseAreaPopupBirdElement : public GuildPart {
 public:
  void Init(std::int32_t id, Action<std::int32_t> onClickCallback);
  std::int32_t GetId() const { return id_; }

  void onUpdate() override;

 private:
  void OnClick();

  std::int32_t id_ = 0;
  std::optional<std::int64_t> unitCount_;  // the count currently shown
  Action<std::int32_t> onClickCallback_;

  Ref<Image> UnitIconBackImage, UnitIconImage;
  Ref<Text> UnitLevelNumText, UnitCountNumText;
  Ref<Object> EmptyImage;

  DESCRIBE(FIELDS(UnitIconBackImage, UnitIconImage, UnitLevelNumText, UnitCountNumText, EmptyImage),
           OPERATIONS(OnClick))
};

// Shows who defends an area, and what the player can do there. The server doesn't send the area's state, so the popup
// always opens with the default one.
class UIGuildBattleManageDefenceAreaPopup : public GuildPopup {
 public:
  using AreaState = UIGuild::DefenceAreaState;

  void Init(std::uint32_t areaId, UIGuild::BattleMode battleMode);
  std::int64_t SelectedMemberID() const { return selectedMemberId_; }  // 0 if none is selected
  void SetSelectedMemberID(std::int64_t memberId);
  void SetAreaState(AreaState state);

 private:
  // The label and action of one of the three buttons. Without a label, the button is hidden.
  struct Choice {
    const char* Label = nullptr;  // text key
    void (UIGuildBattleManageDefenceAreaPopup::*OnClick)() = nullptr;
    bool IsInteractable = true;
  };
  struct Controls {
    Choice Single, Left, Right;
    const char* Message = nullptr;
  };

  void ShowAndUpdateMemberList();
  void ShowAndUpdateDeployInfo();
  void UpdateDefenceAreaInfo() { ShowArea(DefenceControls()); }
  void UpdateEnemyDefenceAreaInfo() { ShowArea(AttackControls()); }
  Controls DefenceControls() const;
  Controls AttackControls() const;
  void ShowArea(const Controls& controls);
  void SetUpButton(Button& button, const Choice& choice);

  void OnClickAddDefenceArea();
  void OnClickRequestDeployUnit();
  void OnClickCancelRequest();
  void OnClickDeclineRequest();
  void OnClickDeployUnit();
  void OnClickAttack() {}
  void OnClickPrevArea() {}
  void OnClickNextArea() {}
  void OnClickDeployedUnit(std::int32_t) {}

  std::uint32_t areaId_ = 0;
  AreaState areaState_ = AreaState::Assignable;
  UIGuild::BattleMode battleMode_ = UIGuild::BattleMode::Max;
  std::int64_t selectedMemberId_ = 0;

  Ref<Object> MemberList, DeployInfo, DeployedUnits;
  Ref<InfiniteScroll> InfiniteScrollMemberList;
  Ref<GuildDriverSheet> Driver;
  Ref<GuildMemberCard> Member;
  Ref<Text> TextAreaNumber, TextDefenceAttend, TextDefenceRate, TextMessage;
  Ref<Button> ButtonSingle, ButtonLeft, ButtonRight;

  DESCRIBE(INHERITS(GuildPopup),
           FIELDS(MemberList, DeployInfo, DeployedUnits, InfiniteScrollMemberList, Driver, Member, TextAreaNumber,
                  TextDefenceAttend, TextDefenceRate, TextMessage, ButtonSingle, ButtonLeft, ButtonRight),
           OPERATIONS(OnClickPrevArea, OnClickNextArea))
};

}  // namespace talvora

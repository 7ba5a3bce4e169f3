#pragma once

#include "client/ui/community/guild/common/GuildMemberCard.hpp"
#include "client/ui/community/guild/troops/GuildBirds.hpp"
#include "client/ui/kit/TabStrip.hpp"

namespace talvora {

// A kind of bird, with the number registered as reinforcements.
class UIGuildBattleManageGuildReinforcementRegistrationElement : public GuildPart {
 public:
  void Init(std::int32_t unitId, Action<std::int32_t> callbackClick);
  void SetUnitCount(std::int64_t count);

 private:
  void OnClickUnit();

  std::int32_t unitId_ = 0;
  Action<std::int32_t> callbackClick_;

  Ref<Image> ImageBack, ImageUnit;
  Ref<Text> TextRegisterdCount;  // despite the name, the number of birds that the player owns
  Ref<Object> ImageCountBack;
  Ref<Text> TextCount;

  DESCRIBE(FIELDS(ImageBack, ImageUnit, TextRegisterdCount, ImageCountBack, TextCount), OPERATIONS(OnClickUnit))
};

// The tab where the player registers birds as reinforcements.
class UIGuildBattleManageGuildReinforcementRegistration : public GuildPart {
 public:
  void Init();
  void Select(std::int32_t unitId);
  void Deselect(std::int32_t unitId);
  std::int64_t GetSelectedCount(std::int32_t unitId) const { return selection_.GetSelectedCount(unitId); }

 private:
  void UpdateLists();

  GuildBirdSelection selection_;

  Ref<InfiniteScroll> RegisteredUnits, MyUnits;

  DESCRIBE(FIELDS(RegisteredUnits, MyUnits))
};

// A guild member with an empty list of birds, because the server doesn't send which birds a member has registered.
class UIGuildBattleManageGuildReinforcementStatusElement : public GuildPart {
 public:
  void Init(const GuildMemberInfo& member) { Card->Show(member); }

 private:
  Ref<GuildMemberCard> Card;

  DESCRIBE(FIELDS(Card))
};

// The tab that lists the guild's members.
class UIGuildBattleManageGuildReinforcementStatus : public GuildPart {
 public:
  void Init();

 private:
  void OnClickCancel() {}
  void OnClickConfirm() {}

  Ref<InfiniteScroll> StatusList;

  DESCRIBE(FIELDS(StatusList), OPERATIONS(OnClickCancel, OnClickConfirm))
};

// Lets the player select birds as reinforcements for the whole guild. The selection isn't sent to the server, and is
// lost when the player changes tabs.
class UIGuildBattleManageGuildReinforcementUnitPopup : public GuildPopup {
 public:
  enum class State : std::int32_t { Registration = 0, Satus = 1, Max = 2 };

  void Init() { SetState(State::Registration); }
  void SetState(State state);

 private:
  void OnShown() override {
    Listen(Tabs->Chosen, [this](int state) { OnClickTab(state); });
  }
  void OnClickTab(int state) { SetState(State{state}); }

  Ref<TabStrip> Tabs;
  Ref<UIGuildBattleManageGuildReinforcementRegistration> Registration;
  Ref<UIGuildBattleManageGuildReinforcementStatus> Status;

  DESCRIBE(INHERITS(GuildPopup), FIELDS(Tabs, Registration, Status))
};

}  // namespace talvora

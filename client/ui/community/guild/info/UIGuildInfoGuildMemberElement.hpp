/*
 * Declares the member row, which passes a tap on banish to the callback given to Init.
 */
#pragma once

#include "client/ui/community/guild/common/GuildMemberCard.hpp"
#include "client/ui/community/guild/info/UIGuildInfo.hpp"
#include "client/ui/community/people/UIButtonHome.hpp"

namespace talvora {

class UIGuildInfoGuildMemberElement : public GuildPart {
 public:
  void Init(const GuildMemberInfo& member, Action<> onBanish);
  void SetState(UIGuildInfo::State state);

 private:
  // Calls a copy, because the callback may cause Init to run on this same row and replace
  // onBanish_ during the call.
  void OnClickBanish() { Action<>{onBanish_}(); }

  bool isPlayer_ = false;
  Action<> onBanish_;

  Ref<GuildMemberCard> Card;
  Ref<Text> LastLoginText, ContributionNumText;
  Ref<UIButtonHome> VisitObject;
  Ref<Object> BanishObject;

  DESCRIBE(FIELDS(Card, LastLoginText, ContributionNumText, VisitObject, BanishObject), OPERATIONS(OnClickBanish))
};

}  // namespace talvora

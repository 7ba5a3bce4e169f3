/*
 * Runs the form for founding a guild, from the empty fields to the request. The name must pass a
 * local check and then a query to the server, and an edit of the name discards the result. The
 * create button first looks for an objection and shows it, otherwise asks for confirmation in a
 * popup, which calls RequestCreateGuild. After success the guild menu restarts for the new member.
 */
#include "client/ui/community/guild/create/UIGuildCreate.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/GuildTables.hpp"
#include "client/ui/community/guild/common/GuildViews.hpp"
#include "client/ui/community/guild/common/UIGuildCommonPopup.hpp"

namespace talvora {

void UIGuildMasterCreateGuildCheckPopup::Init(std::string_view name, std::string_view description, std::uint32_t cost,
                                              Action<> onCreate) {
  onConfirm_ = std::move(onCreate);
  ShowPlayerText(*GuildName, name);
  ShowPlayerText(*GuildExplanation, description);
  ShowNumber(*Cost, cost);
}

void UIGuildCreate::OnShown() {
  if (const auto terms = GuildRows().GetGuildCreation()) {
    GuildCreationConditionDescriptionText->setText(
        formatText(TextOf("GUILD_FOUNDING_TERMS"), terms->GetRequiredPlayerLevel(), terms->GetPrice()));
    GuildCreationPriceNumText->setText(formatText("{0:N0}", terms->GetPrice()));
  }
  GuildNameInputField->fits = GuildExplanationInputField->fits = Actions::IsShortEnough;
  GuildNameInputField->setText("");
  // Called directly, so that GuildName and the old result are cleared even if setText doesn't
  // report a change.
  OnGuildNameInputFieldValueChange("");
  GuildExplanationInputField->setText("");
  GuildExplanation.clear();
  IsGuildNamePossible = false;
  // Set here as well, because Show changes the toggles without calling OnToggleGuildFreeJoin.
  IsGuildFreeJoin = true;
  Joining->Show(true);
}

void UIGuildCreate::OnGuildNameInputFieldValueChange(std::string name) {
  GuildName = std::move(name);
  IsGuildNameChecked = false;
  GuildNamePossibleText->object().setActive(false);
}

void UIGuildCreate::OnGuildNameInputFieldEndEdit(std::string name) {
  // Leaving the field without a change must keep the result of the name check.
  if (name != GuildName) OnGuildNameInputFieldValueChange(std::move(name));
}

void UIGuildCreate::OnClickCheckGuildNamePossible() {
  // A name with a local fault isn't sent to the server and stays unchecked, so GetCreationError
  // still refuses it.
  switch (Actions::FindGuildNameFault(GuildName)) {
    case Actions::GuildNameFault::BadLetter:
      return ShowNameResult("GUILD_NAME_LETTERS", false);
    case Actions::GuildNameFault::TooShort:
      return ShowNameResult("GUILD_NAME_SHORT", false);
    case Actions::GuildNameFault::None:
      return RequestGuildNameSearch(GuildName);
  }
}

void UIGuildCreate::RequestGuildNameSearch(const std::string& name) {
  // The lambda needs its own copy, because the parameter may refer to GuildName, which changes
  // when the player edits it. An answer for an older name is dropped.
  OnSuccess(Actions::IsGuildNameFree(name), [this, name](bool isFree) {
    if (name != GuildName) return;
    IsGuildNameChecked = true;
    ShowNameResult(isFree ? "GUILD_NAME_FREE" : "GUILD_NAME_TAKEN", isFree);
  });
}

void UIGuildCreate::ShowNameResult(std::string_view textKey, bool isPossible) {
  IsGuildNamePossible = isPossible;
  GuildNamePossibleText->setText(TextOf(textKey));
  GuildNamePossibleText->setColour(isPossible ? Colour{0.2f, 0.2f, 0.2f} : Colour{1, 0, 0});
  GuildNamePossibleText->object().setActive(true);
}

std::string UIGuildCreate::GetCreationError() const {
  // The player's level and gold come first, then the name, so the player sees one objection at a
  // time.
  const Verdict verdict = Actions::CanCreateGuild();
  if (verdict.Why == Verdict::Reason::PlayerLevel) return formatText(TextOf("GUILD_FOUNDING_LEVEL"), verdict.Amount);
  if (verdict.Why == Verdict::Reason::Goods) return TextOf("GUILD_FOUNDING_GOLD");
  if (!IsGuildNameChecked) return TextOf("GUILD_NAME_UNCHECKED");
  if (!IsGuildNamePossible) return TextOf("GUILD_NAME_TAKEN");
  return Actions::FindGuildNameFault(GuildName) == Actions::GuildNameFault::BadLetter ? TextOf("GUILD_NAME_LETTERS")
                                                                                      : "";
}

void UIGuildCreate::OnClickGuildCreate() {
  if (const std::string objection = GetCreationError(); !objection.empty())
    return OpenPopup<UIGuildCommonPopup>().Init(objection);
  // Without a row for guild creation there is no price to confirm, and no popup opens.
  if (const auto terms = GuildRows().GetGuildCreation()) {
    OpenPopup<UIGuildMasterCreateGuildCheckPopup>().Init(GuildName, GuildExplanation, terms->GetPrice(),
                                                         {this, &UIGuildCreate::RequestCreateGuild});
  }
}

void UIGuildCreate::RequestCreateGuild() {
  // If the server refuses and the player still has no guild, check the name again, because another guild may have taken
  // it in the meantime.
  const auto onRefused = [this] { ShowOwnGuildIfAccepted({this, [this] { RequestGuildNameSearch(GuildName); }}); };
  OnSuccess(Actions::CreateGuild(GuildName, GuildExplanation, IsGuildFreeJoin), [this] { RestartGuildMenu(); },
            {this, onRefused});
}

}  // namespace talvora

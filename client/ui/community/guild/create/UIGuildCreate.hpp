/*
 * Declares the form page for founding a guild and the popups that belong to it. The input fields
 * report through the listed operations, which keep the form's values in members, and the buttons
 * read those members rather than the widgets.
 */
#pragma once

#include "client/ui/community/guild/common/GuildJoining.hpp"
#include "client/ui/community/guild/common/GuildPart.hpp"
#include "engine/ui/widgets/InputField.hpp"

namespace talvora {

// Shows name, description and price once more before the guild is created. Its create button does
// the same as the confirm button, so it closes the popup and then runs onCreate.
class UIGuildMasterCreateGuildCheckPopup : public GuildPopup {
 public:
  void Init(std::string_view name, std::string_view description, std::uint32_t cost, Action<> onCreate);

 private:
  void OnClickCreate() { OnClickConfirm(); }

  Ref<Text> GuildName, GuildExplanation, Cost;

  DESCRIBE(INHERITS(GuildPopup), FIELDS(GuildName, GuildExplanation, Cost), OPERATIONS(OnClickCreate))
};

class UIGuildMasterCreateGuildErrorPopup : public GuildPopup {
 public:
  void Init(std::string_view message) { Message->setText(message); }

 private:
  Ref<Text> Message;

  DESCRIBE(INHERITS(GuildPopup), FIELDS(Message))
};

// The page with the form for creating a guild.
class UIGuildCreate : public GuildPart {
 private:
  void OnShown() override;
  void RequestGuildNameSearch(const std::string& name);
  // Records whether the name is possible, but not that the server has checked it.
  void ShowNameResult(std::string_view textKey, bool isPossible);
  std::string GetCreationError() const;  // empty if the guild can be created
  void RequestCreateGuild();

  void OnGuildNameInputFieldValueChange(std::string name);
  void OnGuildNameInputFieldEndEdit(std::string name);
  // Unlike a change of the name, a new explanation doesn't discard the result of the name check.
  void OnGuildExplanationInputFieldEndEdit(std::string explanation) { GuildExplanation = std::move(explanation); }
  void OnToggleGuildFreeJoin(bool isFreeJoin) { IsGuildFreeJoin = isFreeJoin; }
  void OnClickCheckGuildNamePossible();
  void OnClickGuildCreate();

  std::string GuildName, GuildExplanation;
  // Creating needs both name flags. Checked without possible means that the server found the name
  // taken.
  bool IsGuildNameChecked = false, IsGuildNamePossible = false, IsGuildFreeJoin = true;

  Ref<InputField> GuildNameInputField, GuildExplanationInputField;
  Ref<GuildJoining> Joining;
  Ref<Text> GuildNamePossibleText, GuildCreationConditionDescriptionText, GuildCreationPriceNumText;

  DESCRIBE(FIELDS(GuildNameInputField, GuildExplanationInputField, Joining, GuildNamePossibleText,
                  GuildCreationConditionDescriptionText, GuildCreationPriceNumText),
           OPERATIONS(OnGuildNameInputFieldValueChange, OnGuildNameInputFieldEndEdit,
                      OnGuildExplanationInputFieldEndEdit, OnToggleGuildFreeJoin, OnClickCheckGuildNamePossible,
                      OnClickGuildCreate))
};

}  // namespace talvora

#pragma once

#include "client/ui/community/guild/common/GuildPart.hpp"
#include "engine/ui/widgets/InputField.hpp"

namespace talvora {

// Edits one of the guild's texts. If the server refuses the text, the popup remains open with what the player wrote.
class GuildTextEditor : public GuildPopup {
 public:
  void Init(Action<> changeCallback) { onConfirm_ = std::move(changeCallback); }

 private:
  virtual std::string GetCurrentText(const GuildInfo& guild) const = 0;
  virtual Reply<> Change(std::string text) const = 0;

  void OnShown() override;
  void OnClickConfirm() override;

 protected:
  Ref<InputField> Input;
};

class UIGuildMasterChangeGuildNoticePopup : public GuildTextEditor {
  std::string GetCurrentText(const GuildInfo& guild) const override { return guild.GetNotice(); }
  Reply<> Change(std::string text) const override;

  DESCRIBE(INHERITS(GuildPopup), FIELDS(Input))
};

class UIGuildMasterChangeGuildExplanationPopup : public GuildTextEditor {
  std::string GetCurrentText(const GuildInfo& guild) const override { return guild.GetExplanation(); }
  Reply<> Change(std::string text) const override;

  DESCRIBE(INHERITS(GuildPopup), FIELDS(Input))
};

}  // namespace talvora

/*
 * Fills one dialog template with the texts for the platform's current question, and stores the
 * callback that the buttons answer.
 */
#include "peers/platform/views/UIPlatformDialog.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

void UIPlatformDialog::Show(const LocalPlatform::Dialog& dialog, std::function<void(bool)> onAnswer) {
  UIPlatformDialog& view = Open({.dim = UIDimType::Full});
  view.answer_.SetCallback({NoOwner, std::move(onAnswer)});
  // The subject selects the texts: "PAY" would use PLATFORM_PAY_TITLE, PLATFORM_PAY_TEXT and, if
  // there is a choice, PLATFORM_PAY_YES.
  const std::string key = "PLATFORM_" + dialog.subject;
  std::vector<FormatValue> values;
  for (const std::string& value : dialog.values) values.emplace_back(TextOf(value));
  view.TextTitle->setText(TextOf(key + "_TITLE"));
  view.TextMessage->setText(formatList(TextOf(key + "_TEXT"), values));
  view.TextYes->setText(TextOf(dialog.hasNo ? key + "_YES" : "PLATFORM_OK"));
  view.ButtonNo->object().setActive(dialog.hasNo);
  // In a notice without a No button, Yes takes over the back button.
  view.ButtonYes->SetBackButton(!dialog.hasNo);
}

}  // namespace talvora

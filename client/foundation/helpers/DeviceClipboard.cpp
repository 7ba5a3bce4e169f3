#include "client/foundation/helpers/DeviceClipboard.hpp"

#include "client/foundation/Singleton.hpp"
#include "engine/platform/Clipboard.hpp"

namespace talvora {
namespace {

// Stands in for the clipboard on machines without one.
struct LastCopied : Singleton<LastCopied> {
  std::string text;
};

}  // namespace

std::string DeviceClipboard::GetValue() { return clipboardText().value_or(LastCopied::Instance().text); }

void DeviceClipboard::SetValue(const std::string& text) {
  LastCopied::Instance().text = text;
  setClipboardText(text);
}

}  // namespace talvora

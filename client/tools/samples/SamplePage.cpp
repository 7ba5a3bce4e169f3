/*
 * Turns results, named values and the configuration into the text that the sample pages display.
 */
#include "client/tools/samples/SamplePage.hpp"

#include "client/sdk/platform/core/KIVOConfiguration.hpp"

namespace talvora::KIVOExampleUtil {

// Both codes are written in hexadecimal, so 255 appears as ff.
std::string GetDisplayKIVOResult(const KIVOResult& result) {
  return formatText(">>>> Result\n[Code] : {0:x}\n[DetailCode] : {1:x}\n[Message] : {2}\n\n", result.GetCode(),
                    result.GetDetailCode(), result.GetMessage());
}

std::string GetDisplayCallbackResult(std::string_view name, const FormatValue& value, bool isChild) {
  return formatText(isChild ? "\t[{0}]\n\t{1}\n" : "[{0}]\n{1}\n", name, value);
}

std::string GetDisplayConfiguration() {
  const KIVOConfiguration& configuration = KIVOConfiguration::Instance();
  std::string text = formatText(">>>> Configuration\n[Log level] : {0}\n[Launching zone] : {1}\n",
                                configuration.LogLevel(), configuration.LaunchingZone());
  // The market code is requested only while the native bridge is connected; otherwise an empty
  // string is compared below. KG adds the line for Google Play Store, and a code that isn't listed
  // adds no line.
  const std::string market = KivoNativeBridge::Instance().IsConnected() ? KIVOConfiguration::GetMarketCode() : "";
  for (const auto& [code, name] :
       {std::pair("KG", "Google Play Store"), {"KS", "T Store"}, {KIVOConfiguration::AppleMarketCode, "Apple Store"}}) {
    if (market == code) text += formatText("[Market] : {0}\n", name);
  }
  return text;
}

}  // namespace talvora::KIVOExampleUtil

#pragma once

#include <cmath>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "client/sdk/platform/bridge/KIVOResult.hpp"
#include "engine/base/Format.hpp"
#include "engine/base/ParseNumber.hpp"

namespace talvora {

namespace KIVOExampleUtil {
std::string GetDisplayKIVOResult(const KIVOResult& result);
std::string GetDisplayCallbackResult(std::string_view name, const FormatValue& value, bool isChild = false);
std::string GetDisplayConfiguration();
}  // namespace KIVOExampleUtil

// A page of samples: fields and buttons that call the platform's functions, and the results as text.
class SamplePage : public std::enable_shared_from_this<SamplePage> {
 public:
  virtual ~SamplePage() = default;

  struct Control {
    std::string Name;  // name of its object, used by automated play-throughs
    std::string Label;
    std::function<void()> OnPress;   // disabled if empty
    std::string* Field = nullptr;    // the string that a text field edits; null for a button
    std::function<bool()> IsChosen;  // true while the button is selected; empty if it can't be selected
  };
  using Group = std::vector<Control>;
  virtual std::vector<Group> Groups() = 0;

  std::string textString;

 protected:
  static Control Field(std::string name, std::string label, std::string& text) {
    return {std::move(name), std::move(label), {}, &text};
  }
  void Add(std::string_view name, const FormatValue& value, bool isChild = false) {
    textString += KIVOExampleUtil::GetDisplayCallbackResult(name, value, isChild);
  }
  void Show(std::string_view name, const FormatValue& value) {
    textString = KIVOExampleUtil::GetDisplayCallbackResult(name, value);
  }
  static bool IsYes(const std::string& field) { return field == "Y" || field == "y"; }

  // Parses a number. If it is invalid, shows an error and returns false.
  template <class Number>
  bool Read(const std::string& field, Number& number) {
    const auto typed = parseNumber<Number>(field);
    if (!typed || !std::isfinite(*typed)) {
      textString = "Not a number: " + field;
      return false;
    }
    number = *typed;
    return true;
  }

  // Returns a callback that keeps the page alive.
  auto KeepAlive(auto callback) {
    return [page = shared_from_this(), callback](auto... values) { callback(std::move(values)...); };
  }
  // Returns a callback that shows the result. After a success, `details` can add more text.
  auto ShowResult(auto details) {
    return KeepAlive([this, details](const KIVOResult& result, auto... payload) {
      textString = KIVOExampleUtil::GetDisplayKIVOResult(result);
      if (result.IsSuccess()) details(std::move(payload)...);
    });
  }
  auto ShowResult() {
    return ShowResult([] {});
  }
};

enum class ExampleType { Vavaz, Standard, StandardForCN };  // editions of the game, to choose from in the menu

std::shared_ptr<SamplePage> MakePurchaseExample(ExampleType exampleType);
std::shared_ptr<SamplePage> MakeRankingExample();
std::shared_ptr<SamplePage> MakeUtilExample();
std::shared_ptr<SamplePage> MakeKIVOUiExample();

}  // namespace talvora

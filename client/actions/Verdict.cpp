/*
 * Logs refused actions under the name of the function that refused.
 */
#include "client/actions/Verdict.hpp"

#include <string_view>

#include "engine/ui/Refusal.hpp"

namespace talvora {
namespace {

// Returns "StartTrip" for "talvora::Reply<> talvora::Actions::StartTrip(const Cart&)".
std::string_view ExtractFunctionName(std::string_view function) {
  // Cuts the parameters off first, since their types can also contain colons and spaces.
  function = function.substr(0, function.find('('));
  return function.substr(function.find_last_of(": ") + 1);
}

}  // namespace

// A verdict that holds no refusal has no reason to print, so general words replace it.
void Actions::LogRefusal(const Verdict& verdict, const std::source_location& action) {
  Refusal::log(ExtractFunctionName(action.function_name()), verdict ? "it can't be done now" : ReasonOf(verdict));
}

}  // namespace talvora

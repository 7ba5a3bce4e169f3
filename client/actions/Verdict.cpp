#include "client/actions/Verdict.hpp"

#include <string_view>

#include "engine/base/EnumNames.hpp"
#include "engine/base/Format.hpp"
#include "engine/ui/Refusal.hpp"

namespace talvora {
namespace {

// "StartTrip" of "talvora::Reply<> talvora::Actions::StartTrip(const Cart&)".
std::string_view ShortName(std::string_view function) {
  function = function.substr(0, function.find('('));
  return function.substr(function.find_last_of(": ") + 1);
}

}  // namespace

void Actions::NoteRefusal(const Verdict& verdict, const std::source_location& action) {
  std::string reason(verdict ? "it can't be done now"
                             : EnumNames<Verdict::Reason>[static_cast<std::size_t>(verdict.Why)]);
  if (verdict.Id != 0 || verdict.Amount != 0) reason += formatText(" {0}, {1}", verdict.Id, verdict.Amount);
  Refusal::note(ShortName(action.function_name()), reason);
}

}  // namespace talvora

#include "client/actions/Verdict.hpp"

#include <string_view>

#include "engine/base/Format.hpp"
#include "engine/ui/Refusal.hpp"

namespace talvora {
namespace {

constexpr std::string_view Reasons[]{"it can't be done now",
                                     "Unknown",
                                     "WrongState",
                                     "AtLimit",
                                     "SlotsTaken",
                                     "PlayerLevel",
                                     "BuildingLevel",
                                     "BushBefore",
                                     "Place",
                                     "Goods",
                                     "Item",
                                     "Piggy",
                                     "Bird",
                                     "Crew",
                                     "Cargo",
                                     "Room",
                                     "CartRoom"};
static_assert(std::size(Reasons) == static_cast<std::size_t>(Verdict::Reason::CartRoom) + 1);

// "StartTrip" of "talvora::Reply<> talvora::Actions::StartTrip(const Cart&)".
std::string_view ShortName(std::string_view function) {
  function = function.substr(0, function.find('('));
  return function.substr(function.find_last_of(": ") + 1);
}

}  // namespace

void Actions::NoteRefusal(const Verdict& verdict, const std::source_location& action) {
  const std::string_view reason = Reasons[static_cast<std::size_t>(verdict.Why)];
  const bool hasDetails = verdict.Id != 0 || verdict.Amount != 0;
  Refusal::note(ShortName(action.function_name()),
                hasDetails ? formatText("{0} {1}, {2}", reason, verdict.Id, verdict.Amount) : std::string(reason));
}

}  // namespace talvora

/*
 * Turns a negative verdict of the game rules into a refusal of the request. Require lets positive
 * verdicts pass, and otherwise throws with the result code that ResultCodeFor picks, so code after
 * the call can rely on the check.
 */
#include "peers/player/Require.hpp"

#include "engine/base/EnumNames.hpp"
#include "engine/base/Format.hpp"
#include "peers/server/Session.hpp"

namespace talvora {
namespace {

NetworkResultCode ResultCodeFor(Verdict::Reason reason) {
  using Code = NetworkResultCode;
  switch (reason) {
    using enum Verdict::Reason;
    case Unknown:
      return Code::MISSING_OBJECT;
    case AtLimit:
    case SlotsTaken:
      return Code::MAX_REACHED;
    case PlayerLevel:
    case BuildingLevel:
      return Code::MIN_REQUIREMENT_NOT_MET;
    case BushBefore:
      return Code::REQUEST_OUT_OF_SEQUENCE;
    case CellsTaken:
      return Code::PARAMETER_OUT_OF_RANGE;
    case Goods:
      return Code::NOT_ENOUGH_MONEY;
    case Item:
    case Piggy:
    case Bird:
    case Crew:
      return Code::NOT_ENOUGH_NUMBER_OF_OBJECTS;
    case Room:
    case CartRoom:
      return Code::INVENTORY_FULL;
    // Reasons without a code of their own end up here.
    default:
      return Code::INVALID_OBJECT_STATE;
  }
}

}  // namespace

void Require(const Verdict& verdict) {
  if (verdict) return;
  // Lacking goods with ID 3 and amount 50 gives NOT_ENOUGH_MONEY, and a text that ends in "id 3,
  // amount 50".
  throw Refusal(ResultCodeFor(verdict.Why),
                formatText("{0}, id {1}, amount {2}", EnumNames<Verdict::Reason>[static_cast<std::size_t>(verdict.Why)],
                           verdict.Id, verdict.Amount));
}

}  // namespace talvora

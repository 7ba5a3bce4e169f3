/*
 * Turns a verdict into log text: the name of its reason, followed by Id and Amount unless both are
 * zero.
 */
#include "client/state/rules/Verdict.hpp"

#include "engine/base/EnumNames.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

std::string ReasonOf(const Verdict& verdict) {
  if (verdict) return "";
  std::string reason(EnumNames<Verdict::Reason>.at(static_cast<std::size_t>(verdict.Why)));
  if (verdict.Id != 0 || verdict.Amount != 0) reason += formatText(" {0}, {1}", verdict.Id, verdict.Amount);
  return reason;
}

}  // namespace talvora

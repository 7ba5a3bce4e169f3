/*
 * Writes the player's choice in two of the dialogs to the debug log, by name if the number is
 * known and as a number otherwise.
 */
#include "client/sdk/platform/util/KIVOUtil.hpp"

#include <span>

#include "client/sdk/platform/bridge/KIVOLog.hpp"

namespace talvora::KIVOUtil {
namespace {

void LogChoice(std::span<const char* const> names, std::int32_t number) {
  // A negative number becomes a huge unsigned one, so the single comparison below rejects it too:
  // -1 is logged as "Result : -1".
  const auto place = static_cast<std::size_t>(number);
  KIVOLog::Debug("Result : " + (place < names.size() ? names[place] : std::to_string(number)));
}

}  // namespace

void LogAgeRequirement(const KIVOAgeRequirement& requirement) {
  // Must keep the order of KIVOAgeRequirement: Adult is 2 and picks the third name.
  constexpr const char* names[]{"KIVO_KID_NOT_PERMITTED_BY_PARENTS", "KIVO_KID_PERMITTED_BY_PARENTS", "KIVO_ADULT",
                                "KIVO_ALREADY_AUTHENTICATED_AS_ADULT"};
  LogChoice(names, static_cast<std::int32_t>(requirement));
}

void LogDodaResult(const KIVODodaResult& result) {
  constexpr const char* names[]{"KIVO_DODA_AGREE", "KIVO_DODA_CANCELED", "KIVO_DODA_ALREADY_AGREED"};
  LogChoice(names, static_cast<std::int32_t>(result));
}

}  // namespace talvora::KIVOUtil

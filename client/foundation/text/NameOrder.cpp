/*
 * Compares UTF-8 names with an ICU collator for the language that is current at construction, so a
 * language change needs a new NameOrder.
 */
#include "client/foundation/text/NameOrder.hpp"

#include <unicode/ucol.h>

#include "client/foundation/text/TextManager.hpp"

namespace talvora {

NameOrder::NameOrder() {
  const std::string language(TextManager::Code(TextManager::Instance().CurrentLanguage()));
  UErrorCode status = U_ZERO_ERROR;
  rules_.reset(ucol_open(language.c_str(), &status), ucol_close);
}

bool NameOrder::operator()(const std::string& left, const std::string& right) const {
  UErrorCode status = U_ZERO_ERROR;
  // Equal names give false in both directions, as sorting algorithms require of a comparison.
  return ucol_strcollUTF8(rules_.get(), left.data(), static_cast<std::int32_t>(left.size()), right.data(),
                          static_cast<std::int32_t>(right.size()), &status) == UCOL_LESS;
}

}  // namespace talvora

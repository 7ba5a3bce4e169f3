/*
 * Turns account enum values into upper-case names and finds a provider by comparing against those
 * same names.
 */
#include "client/sdk/platform/core/KIVOAccountTypes.hpp"

#include <cctype>

#include "engine/base/EnumNames.hpp"

namespace talvora {
namespace {

template <class Kind>
std::string UpperCaseNameOf(Kind kind) {
  // None is -1, which becomes a huge unsigned number, fails the size check and gives an empty
  // string.
  const auto number = static_cast<std::size_t>(kind);
  std::string name(number < EnumNames<Kind>.size() ? EnumNames<Kind>[number] : "");
  // Upper-casing alone would give "PELDOREX", without the underscore.
  if (name == "PeldorEx") return "PELDOR_EX";
  if (name == "PeldorJpEmail") return "PELDORJP_EMAIL";
  for (char& letter : name) letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
  return name;
}

}  // namespace

std::string NameOf(KIVOOAuthProviderType provider) { return UpperCaseNameOf(provider); }
std::string NameOf(KIVOMappingType mappingType) { return UpperCaseNameOf(mappingType); }

// The comparison is case-sensitive, so callers must pass upper case. An empty name skips the loop.
KIVOOAuthProviderType FindProvider(const std::string& name) {
  for (std::size_t number = 0; !name.empty() && number < NamedValues<KIVOOAuthProviderType>; ++number) {
    if (const auto provider = static_cast<KIVOOAuthProviderType>(number); NameOf(provider) == name) return provider;
  }
  return KIVOOAuthProviderType::None;
}

}  // namespace talvora

#include "client/sdk/platform/core/KIVOExtension.hpp"

namespace talvora::KIVOExtension {
namespace {

struct Offered {
  KIVOMappingType mapping;
  KIVOOAuthProviderType provider;
  const char* name;
};
constexpr Offered AllOffered[]{{KIVOMappingType::Facebook, KIVOOAuthProviderType::Facebook, "Facebook"},
                               {KIVOMappingType::Google, KIVOOAuthProviderType::Google, "Google"},
                               {KIVOMappingType::Vendro, KIVOOAuthProviderType::Vendro, "Vendro"}};

}  // namespace

std::string GetString(KIVOMappingType mappingType) {
  for (const Offered& offered : AllOffered) {
    if (offered.mapping == mappingType) return offered.name;
  }
  return NameOf(mappingType);
}

KIVOOAuthProviderType ConvertKIVOOAuthProviderType(KIVOMappingType mappingType) {
  for (const Offered& offered : AllOffered) {
    if (offered.mapping == mappingType) return offered.provider;
  }
  return KIVOOAuthProviderType::None;
}

KIVOMappingType ConvertKIVOMappingType(KIVOOAuthProviderType providerType) {
  for (const Offered& offered : AllOffered) {
    if (offered.provider == providerType) return offered.mapping;
  }
  return KIVOMappingType::None;
}

}  // namespace talvora::KIVOExtension

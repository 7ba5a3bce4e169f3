#pragma once

#include "client/sdk/platform/core/KIVOAccountTypes.hpp"

// Converts between the platform's two enumerations for providers. Only the three providers that the game offers are
// supported.
namespace talvora::KIVOExtension {

// Returns the provider's name, as shown to the player.
std::string GetString(KIVOMappingType mappingType);
// Return None for unsupported providers.
KIVOOAuthProviderType ConvertKIVOOAuthProviderType(KIVOMappingType mappingType);
KIVOMappingType ConvertKIVOMappingType(KIVOOAuthProviderType providerType);

}  // namespace talvora::KIVOExtension

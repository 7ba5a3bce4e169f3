#pragma once

#include "client/sdk/platform/core/KIVOAccountTypes.hpp"

// The three providers that the game offers, in the two ways in which the platform counts them.
namespace talvora::KIVOExtension {

// For the player's eyes.
std::string GetString(KIVOMappingType mappingType);
// `None` for all others.
KIVOOAuthProviderType ConvertKIVOOAuthProviderType(KIVOMappingType mappingType);
KIVOMappingType ConvertKIVOMappingType(KIVOOAuthProviderType providerType);

}  // namespace talvora::KIVOExtension

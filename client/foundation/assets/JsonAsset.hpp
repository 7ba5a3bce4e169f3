#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string_view>

namespace talvora {

// Reads the text asset at a path; null where there is none, or where it isn't JSON.
nlohmann::ordered_json LoadJsonAsset(std::string_view assetPath);

}  // namespace talvora

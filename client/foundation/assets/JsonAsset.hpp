#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string_view>

namespace talvora {

// Reads a JSON asset. Null if not found or not valid JSON.
nlohmann::ordered_json LoadJsonAsset(std::string_view assetPath);

}  // namespace talvora

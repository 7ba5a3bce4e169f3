#include "client/foundation/assets/JsonAsset.hpp"

#include <nlohmann/json.hpp>

#include "client/foundation/assets/AssetManager.hpp"

namespace talvora {

nlohmann::ordered_json LoadJsonAsset(std::string_view assetPath) {
  const auto asset = AssetManager::Instance().LoadAsset<TextAsset>(assetPath);
  if (!asset) {
    Log::warning("there is no text asset \"", assetPath, "\"");
    return nullptr;
  }
  auto json = nlohmann::ordered_json::parse(asset->text, nullptr, false);
  if (!json.is_discarded()) return json;
  Log::error("the text asset \"", assetPath, "\" is not valid JSON");
  return nullptr;
}

}  // namespace talvora

/*
 * Loads a text asset and parses it as JSON, turning both kinds of failure into a null value and a
 * log message: a warning if it is missing, an error if malformed.
 */
#include "client/foundation/assets/JsonAsset.hpp"

#include "client/foundation/assets/AssetManager.hpp"
#include "engine/json/Json.hpp"

namespace talvora {

nlohmann::ordered_json LoadJsonAsset(std::string_view assetPath) {
  const auto asset = AssetManager::Instance().LoadAsset<TextAsset>(assetPath);
  if (!asset) {
    Log::warning("there is no text asset \"", assetPath, "\"");
    return nullptr;
  }
  if (auto json = parseJson(asset->text)) return *std::move(json);
  Log::error("the text asset \"", assetPath, "\" is not valid JSON");
  return nullptr;
}

}  // namespace talvora

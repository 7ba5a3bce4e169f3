/*
 * Turns asset names and paths into the lower-case keys used for lookups and compares them by whole
 * path segments, with '/' as the only separator.
 */
#include "engine/assets/AssetPath.hpp"

#include <algorithm>

namespace talvora::AssetPath {

std::string toLower(std::string_view path) {
  std::string result(path);
  std::ranges::transform(result, result.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; });
  return result;
}

std::string key(std::string_view assetName) {
  const std::size_t dot = assetName.rfind('.');
  const std::size_t slash = assetName.rfind('/');
  // A dot counts only after the last slash, so "v1.2/icon" keeps its dot and "icon.big.png"
  // becomes "icon.big".
  const bool hasExtension = dot != std::string_view::npos && (slash == std::string_view::npos || dot > slash);
  return toLower(assetName.substr(0, hasExtension ? dot : assetName.size()));
}

std::string fileName(std::string_view path) { return std::string(path.substr(path.rfind('/') + 1)); }

bool endsWith(std::string_view path, std::string_view end) {
  if (!path.ends_with(end)) return false;
  return path.size() == end.size() || path[path.size() - end.size() - 1] == '/';
}

}  // namespace talvora::AssetPath

#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

namespace talvora {

class Mesh;
class Sound;
class Sprite;
class Template;
class Texture;
struct Material;

struct TextAsset {
  std::string text;  // UTF-8, without a byte-order mark
};

struct DataAsset {
  std::vector<std::byte> bytes;
};

// The format in which an asset is stored. Bundles contain these numbers, so don't change them.
enum class AssetKind : std::uint8_t { Any, Text, Data, Picture, Sprite, Sound, Mesh, Material, Template, Scene };

template <class T>
inline constexpr AssetKind KindOf = AssetKind::Any;
template <>
inline constexpr AssetKind KindOf<TextAsset> = AssetKind::Text;
template <>
inline constexpr AssetKind KindOf<DataAsset> = AssetKind::Data;
template <>
inline constexpr AssetKind KindOf<Texture> = AssetKind::Picture;
template <>
inline constexpr AssetKind KindOf<Sprite> = AssetKind::Sprite;
template <>
inline constexpr AssetKind KindOf<Sound> = AssetKind::Sound;
template <>
inline constexpr AssetKind KindOf<Mesh> = AssetKind::Mesh;
template <>
inline constexpr AssetKind KindOf<Material> = AssetKind::Material;
template <>
inline constexpr AssetKind KindOf<Template> = AssetKind::Template;

}  // namespace talvora

/*
 * Turns the bytes of a bundle's file into the asset object that the game uses. kindOf() maps a C++
 * type to an AssetKind and decodeAsset() picks the decoder for it. Sprites, materials and
 * templates refer to other assets, which they load through the bundle or the finder while they are
 * decoded. Content that can't be used is mostly reported by an exception.
 */
#include "engine/assets/AssetDecoder.hpp"

#include <cstring>
#include <map>
#include <span>
#include <stdexcept>

#include "engine/assets/Bundle.hpp"
#include "engine/assets/ByteReader.hpp"
#include "engine/assets/MeshCodec.hpp"
#include "engine/assets/TemplateReader.hpp"
#include "engine/audio/Sound.hpp"
#include "engine/base/Log.hpp"
#include "engine/visual/Material.hpp"
#include "engine/visual/Mesh.hpp"
#include "engine/visual/Texture.hpp"

namespace talvora {

namespace {

// "ui/icons/play.png" gives "play". Without a slash rfind() returns npos, and npos + 1 wraps to 0,
// so the whole name is kept; without a dot nothing is cut off.
std::string fileStem(const std::string& path) {
  const std::string file = path.substr(path.rfind('/') + 1);
  return file.substr(0, file.rfind('.'));
}

std::shared_ptr<TextAsset> decodeText(std::string_view bytes) {
  constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
  // The mark would otherwise stay as invisible characters before the first word.
  if (bytes.starts_with(ByteOrderMark)) bytes.remove_prefix(ByteOrderMark.size());
  return std::make_shared<TextAsset>(TextAsset{std::string(bytes)});
}

std::shared_ptr<DataAsset> decodeData(const std::string& bytes) {
  auto data = std::make_shared<DataAsset>();
  data->bytes.resize(bytes.size());
  // data() may be null for an empty container, and memcpy must not get a null pointer even for 0
  // bytes.
  if (!bytes.empty()) std::memcpy(data->bytes.data(), bytes.data(), bytes.size());
  return data;
}

// Reads what encodeSprite() writes, in the same order: the picture's name, the region's corner and
// size, then the border.
std::shared_ptr<Sprite> decodeSprite(Bundle& bundle, const std::string& name, const std::string& bytes) {
  ByteReader in(bytes);
  const auto texture = bundle.load<Texture>(in.text());
  if (!texture) throw std::runtime_error("its picture is missing");
  float numbers[8];
  for (float& number : numbers) number = in.read<float>();
  const auto& [x, y, width, height, left, bottom, right, top] = numbers;
  const Vec2 size = texture->size();
  // Written as what must hold, so that a NaN fails too. In a picture 64 pixels wide, x = 48 allows
  // a width of up to 16. The border isn't checked.
  const bool inside = x >= 0 && y >= 0 && width >= 1 && height >= 1 && x + width <= size.x && y + height <= size.y;
  if (!inside) throw std::runtime_error("it lies outside of its picture");
  return std::make_shared<Sprite>(texture, Rect{{x, y}, {width, height}}, Border{left, bottom, right, top},
                                  fileStem(name));
}

// Makes a new texture, because the one that was found may be shared by users that don't want it to
// repeat. Null stays null.
TexturePtr repeatingCopyOf(const TexturePtr& texture) {
  return texture ? std::make_shared<Texture>(texture->picture(), true) : nullptr;
}

// Parses lines such as "shader Unlit", "blend Additive", "texture NAME", "colour #FFAA00", "glow 0.5". "tiles NAME"
// sets a texture that repeats.
std::shared_ptr<Material> decodeMaterial(const std::string& name, const std::string& text, const AssetFinder& find) {
  auto material = std::make_shared<Material>();
  material->name = fileStem(name);
  const Outline source = Outline::parse(text);
  for (const Outline& line : source.children) {
    const std::string& value = line.word(1);
    if (line.key() == "shader")
      material->shader = enumFromName<Shader>(value).value_or(Shader::Lit);
    else if (line.key() == "blend")
      material->blend = enumFromName<Blend>(value).value_or(Blend::Opaque);
    else if (line.key() == "texture")
      material->texture = find(typeid(Texture), value).as<Texture>();
    else if (line.key() == "tiles")
      material->texture = repeatingCopyOf(find(typeid(Texture), value).as<Texture>());
    else if (line.key() == "glow")
      material->glow = line.number(1);
    else if (line.key() == "colour")
      material->colour = line.colour(1);
    else
      line.fail("a material has no \"" + line.key() + "\"");
  }
  return material;
}

// Needs a current World. Errors that the reader passes to the callback become warnings with the
// template's name.
std::shared_ptr<Template> decodeTemplate(const std::string& name, const std::string& text, const AssetFinder& find) {
  TemplateReader reader(World::current(), find,
                        [&](const OutlineError& error) { Log::warning("template ", name, ", ", error.what()); });
  return reader.readTemplate(Outline::parse(text));
}

}  // namespace

// Matches the exact type only. Other types give Any, for which decodeAsset() has no decoder and
// throws.
AssetKind kindOf(std::type_index type) {
  static const std::map<std::type_index, AssetKind> kinds{
      {typeid(TextAsset), AssetKind::Text},    {typeid(DataAsset), AssetKind::Data},
      {typeid(Texture), AssetKind::Picture},   {typeid(Sprite), AssetKind::Sprite},
      {typeid(Sound), AssetKind::Sound},       {typeid(Mesh), AssetKind::Mesh},
      {typeid(Material), AssetKind::Material}, {typeid(Template), AssetKind::Template},
  };
  const auto found = kinds.find(type);
  return found == kinds.end() ? AssetKind::Any : found->second;
}

// `file` is a function that returns the bytes. Texture and Sound receive the function itself and
// can call it later; for the other kinds it is called here.
Asset decodeAsset(Bundle& bundle, AssetKind kind, const std::string& name, const AssetFile& file,
                  const AssetFinder& find) {
  switch (kind) {
    case AssetKind::Text:
      return decodeText(file());
    case AssetKind::Data:
      return decodeData(file());
    case AssetKind::Picture:
      return std::make_shared<Texture>(file);
    case AssetKind::Sprite:
      return decodeSprite(bundle, name, file());
    case AssetKind::Sound:
      return std::make_shared<const Sound>(fileStem(name), file);
    case AssetKind::Mesh:
      return std::make_shared<Mesh>(decodeMesh(file()));
    case AssetKind::Material:
      return decodeMaterial(name, file(), find);
    case AssetKind::Template:
      return decodeTemplate(name, file(), find);
    default:
      throw std::runtime_error("unknown kind of asset");
  }
}

// The name is stored as text and looked up again by decodeSprite(), so it must be one under which
// the bundle can load the picture. Any change to the order or number of values must be made in
// both functions.
std::string encodeSprite(const std::string& pictureName, const Sprite& sprite) {
  ByteWriter out;
  out.text(pictureName);
  const auto& [left, bottom, right, top] = sprite.border;
  for (const float number :
       {sprite.region.min.x, sprite.region.min.y, sprite.region.size.x, sprite.region.size.y, left, bottom, right, top})
    out.write(number);
  return out.bytes();
}

}  // namespace talvora

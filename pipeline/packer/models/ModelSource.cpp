#include "pipeline/packer/models/ModelSource.hpp"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <numbers>

#include "engine/base/ParseNumber.hpp"
#include "pipeline/packer/Sources.hpp"
#include "pipeline/packer/models/ModelNode.hpp"

namespace talvora::pipeline {

namespace {

constexpr int DeepestStyle = 8;  // maximum nesting of styles that add other styles
// Inaccuracies up to this size, in world units, are only visible if the camera comes close.
constexpr float UnseenError = 0.05f, UnseenBevel = 3 * UnseenError;
constexpr float CloseUp = 100;  // scale factor for models that are shown close up

// The settings of a layer, such as its sizes, position and colour.
struct Shape {
  std::vector<float> sizes;
  Mat4 placement{1};
  Vec3 turn{0}, scale{1};
  std::string colour = "white";
  float bevel = 0;
  bool mirror = false;
  int around = 1;
  StyleBook::Settings settings;    // settings for a style that the layer adds
  std::vector<std::string> words;  // other words for the object's line in the template
};

Vec3 readVectorAfter(const Outline& line, std::size_t at) {
  return {line.number(at + 1), line.number(at + 2), line.number(at + 3)};
}

Shape readShape(const Outline& line, std::size_t first) {
  Shape shape;
  Vec3 position(0), &turn = shape.turn, &scale = shape.scale;
  for (std::size_t i = first; i < line.words.size();) {
    const std::string& word = line.words[i];
    if (word == "at")
      position = readVectorAfter(line, i), i += 4;
    else if (word == "turn")
      turn = readVectorAfter(line, i), i += 4;
    else if (word == "scale")
      scale = readVectorAfter(line, i), i += 4;
    else if (word == "colour" && line.key() != "add")
      shape.colour = line.word(i + 1), i += 2;
    else if (word == "bevel")
      shape.bevel = line.number(i + 1), i += 2;
    else if (word == "around")
      shape.around = int(line.number(i + 1)), i += 2;
    else if (word == "mirror")
      shape.mirror = true, ++i;
    else if (line.key() == "add")
      shape.settings[word] = line.word(i + 1), i += 2;
    else if (word == "tag" || word == "layer" || word == "from")
      shape.words.insert(shape.words.end(), {word, line.word(i + 1)}), i += 2;
    else if (word == "off")
      shape.words.push_back(word), ++i;
    else
      shape.sizes.push_back(line.number(i++));
  }
  shape.placement = glm::translate(Mat4(1), position) * glm::mat4_cast(fromEuler(turn)) * glm::scale(Mat4(1), scale);
  return shape;
}

// Creates a gable roof. Its base is at the origin, and its ridge is parallel to z. Each row of shingles is darker at
// the top.
Mesh createRoof(Vec3 size, int rows) {
  constexpr float Shade = 0.82f;
  const float x = size.x / 2, y = size.y, z = size.z / 2;
  std::vector<MeshVertex> vertices;
  Mesh::Part indices;
  // The corners must be clockwise as seen from outside, and start with one of the lowest.
  const auto face = [&](std::initializer_list<Vec3> corners, float lightAbove = 1) {
    const Vec3* c = corners.begin();
    const Vec3 normal = glm::normalize(glm::cross(c[1] - c[0], c[2] - c[0]));
    const auto first = std::uint32_t(vertices.size());
    for (const Vec3 corner : corners) {
      const float light = corner.y > c->y ? lightAbove : 1;
      vertices.push_back({corner, normal, {0, 0}, {light, light, light, 1}});
    }
    for (std::uint32_t i = 2; i < corners.size(); ++i) indices.insert(indices.end(), {first, first + i - 1, first + i});
  };
  for (int row = 0; row < rows; ++row) {
    const Vec2 low = Vec2(x, 0) + Vec2(-x, y) * (float(row) / float(rows));
    const Vec2 high = Vec2(x, 0) + Vec2(-x, y) * (float(row + 1) / float(rows));
    const float above = rows > 1 ? Shade : 1;
    face({{-low.x, low.y, -z}, {-low.x, low.y, z}, {-high.x, high.y, z}, {-high.x, high.y, -z}}, above);
    face({{low.x, low.y, z}, {low.x, low.y, -z}, {high.x, high.y, -z}, {high.x, high.y, z}}, above);
  }
  face({{-x, 0, z}, {x, 0, z}, {0, y, z}});
  face({{x, 0, -z}, {-x, 0, -z}, {0, y, -z}});
  face({{-x, 0, -z}, {x, 0, -z}, {x, 0, z}, {-x, 0, z}});
  return Mesh(std::move(vertices), std::move(indices));
}

// Returns the number of sides that a circle needs to look round, but at most `most`. The maximum is doubled for very
// large circles, such as hills.
int countCircleSides(float radius, float scale, int most) {
  if (radius > 15) most *= 2;
  const float sides = std::numbers::pi_v<float> / std::acos(std::max(1 - UnseenError / (radius * scale), 0.0f));
  return std::clamp(int(std::ceil(sides)), 5, most);
}

// `scale` is the factor by which the mesh will be enlarged later. Larger meshes get more detail.
Mesh createMesh(const Outline& line, const Shape& shape, float scale) {
  const std::vector<float>& size = shape.sizes;
  const auto is = [&](std::string_view kind, std::size_t sizes) { return line.key() == kind && size.size() == sizes; };
  if (is("box", 3)) return Mesh::box({size[0], size[1], size[2]}, shape.bevel * scale < UnseenBevel ? 0 : shape.bevel);
  if (is("roof", 3) || is("roof", 4))
    return createRoof({size[0], size[1], size[2]}, size.size() == 4 ? std::max(int(size[3]), 1) : 1);
  if (is("quad", 2)) return Mesh::quad({size[0], size[1]});
  if (is("cone", 2)) return Mesh::cone(size[0], size[1], countCircleSides(size[0], scale, 12));
  if (is("cylinder", 2) || is("cylinder", 3)) {
    const float top = size.size() == 3 ? size[2] : size[0];
    return Mesh::cylinder(size[0], size[1], countCircleSides(std::max(size[0], top), scale, 12), top);
  }
  if (is("ball", 1) || is("ball", 3)) {
    Mesh ball;
    const Vec3 radii = size.size() == 3 ? Vec3(size[0], size[1], size[2]) : Vec3(size[0]);
    const float radius = std::max({radii.x, radii.y, radii.z});
    const int rings = (countCircleSides(radius, scale, radius < 0.12f ? 10 : 14) + 1) / 2;
    return ball.add(Mesh::sphere(1, rings), glm::scale(Mat4(1), radii));
  }
  line.fail("there is no shape \"" + line.key() + "\" with " + std::to_string(size.size()) + " sizes");
}

// Returns the name of the object that contains a level's parts, such as Factory_Food_01 for level 1 of the model
// Factory_Food_01_02_03.
std::string levelName(std::string model, int level) {
  for (const std::string_view range : {"01_02_03", "04_05_06"}) {
    if (const std::size_t at = model.find(range); at != std::string::npos) model.erase(at, range.size());
  }
  return model + (level < 10 ? "0" : "") + std::to_string(level);
}

Mat4 mirrorMatrix(float side) { return glm::scale(Mat4(1), Vec3(side, 1, 1)); }

// Builds one model from its layers.
class ModelBuilder {
 public:
  ModelBuilder(const StyleBook& book, const Palette& palette, const StyleBook::Item& item)
      : book_(book), palette_(palette), item_(item), hasCloseUps_(item.settings.at("closeup") == "yes") {}

  ModelNode build(float size) {
    root_.name = item_.name.substr(item_.name.rfind('/') + 1);
    ModelNode model{"Model"};
    addLayers(model, item_.layers, glm::scale(Mat4(1), Vec3(size)), 0);
    root_.children.push_front(std::move(model));
    return std::move(root_);
  }

 private:
  void addLayers(ModelNode& node, const std::vector<Outline>& layers, const Mat4& placement, int depth) {
    for (const Outline& layer : layers) {
      const std::string& key = layer.key();
      if (key == "+")
        node.components.push_back(layer);
      else if (key == "animator")
        addAnimation(node.animator, layer, depth);
      else if (key == "root")
        fillNode(root_, layer, readShape(layer, 1), placement, depth);
      else if (key == "part" || key == "link" || key == "level")
        addChild(node, layer, placement, depth);
      else
        addShape(node, layer, placement, depth);
    }
  }

  void fillNode(ModelNode& node, const Outline& layer, const Shape& shape, const Mat4& placement, int depth) {
    node.words.insert(node.words.end(), shape.words.begin(), shape.words.end());
    addLayers(node, layer.children, placement, depth);
  }

  // Adds a child object. If it is a "link", the object itself is rotated and scaled. Otherwise, only its mesh is, so
  // that animations start with an unrotated object.
  void addChild(ModelNode& parent, const Outline& layer, const Mat4& placement, int depth) {
    const Shape shape = readShape(layer, 2);
    const std::string name = layer.key() == "level" ? levelName(root_.name, int(layer.number(1))) : layer.word(1);
    const bool isLink = layer.key() == "link";
    Mat4 inside = isLink ? placement : placement * shape.placement;
    inside[3] = Vec4(0, 0, 0, 1);
    for (const float side : {1.0f, -1.0f}) {
      if (side < 0 && !shape.mirror) continue;
      ModelNode& child = parent.findOrAdd(name + (!shape.mirror ? "" : side > 0 ? "R" : "L"));
      if (child.position == Vec3(0)) child.position = Vec3(mirrorMatrix(side) * placement * shape.placement[3]);
      if (isLink && layer.words.size() > 2) child.turn = shape.turn, child.scale = shape.scale;
      fillNode(child, layer, shape, mirrorMatrix(side) * inside, depth);
    }
  }

  void addShape(ModelNode& node, const Outline& layer, const Mat4& placement, int depth) {
    const bool adds = layer.key() == "add";
    const Shape shape = readShape(layer, adds ? 2 : 1);
    for (int i = 0; i < shape.around; ++i) {
      const Mat4 turn = glm::mat4_cast(fromEuler({0, 360.0f * float(i) / float(shape.around), 0}));
      for (const float side : {1.0f, -1.0f}) {
        if (side < 0 && !shape.mirror) continue;
        const Mat4 place = placement * turn * mirrorMatrix(side) * shape.placement;
        if (adds)
          addLayers(node, expandStyle(layer, depth), place, depth + 1);
        else
          addMesh(node, layer, shape, place);
      }
    }
  }

  void addMesh(ModelNode& node, const Outline& layer, const Shape& shape, const Mat4& place) {
    const float scale = std::max({glm::length(place[0]), glm::length(place[1]), glm::length(place[2])});
    const std::size_t before = node.mesh.parts().front().size();
    node.mesh.add(createMesh(layer, shape, hasCloseUps_ ? CloseUp * scale : scale), place,
                  palette_.colour(shape.colour));
    if (layer.key() != "quad") node.solids.push_back({before, node.mesh.parts().front().size()});
  }

  // Copies all lines below `from`. Replaces "add STYLE" with the lines of the style.
  void addAnimation(Outline& to, const Outline& from, int depth) const {
    for (const Outline& line : from.children) {
      if (line.key() == "add")
        addAnimation(to, {line.line, {}, expandStyle(line, depth)}, depth + 1);
      else
        addAnimation(to.children.emplace_back(Outline{line.line, line.words, {}, line.file}), line, depth);
    }
  }

  std::vector<Outline> expandStyle(const Outline& line, int depth) const {
    if (depth == DeepestStyle) line.fail("the styles include each other");
    return book_.getStyleLayers(line, line.word(1), readShape(line, 2).settings, item_);
  }

  const StyleBook& book_;
  const Palette& palette_;
  const StyleBook::Item& item_;
  const bool hasCloseUps_;
  ModelNode root_;
};

}  // namespace

ModelSource::Model ModelSource::build(std::size_t index) const {
  StyleBook::Item item = book_.item(index);
  item.settings.insert({{"size", "1"}, {"collider", "yes"}, {"closeup", "no"}});
  const auto size = parseNumber<float>(item.settings["size"]);
  if (!size) item.line.fail("\"" + item.settings["size"] + "\" isn't a size");
  ModelNode root = addLocationToErrors(item.line, [&] { return ModelBuilder(book_, palette_, item).build(*size); });
  return finishModel(item.name, std::move(root), item.settings["collider"]);
}

}  // namespace talvora::pipeline

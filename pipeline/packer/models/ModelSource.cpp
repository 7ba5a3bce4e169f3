#include "pipeline/packer/models/ModelSource.hpp"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <glm/gtc/matrix_transform.hpp>
#include <set>
#include <sstream>

namespace talvora::pipeline {

namespace {

constexpr int DeepestStyle = 8;  // styles inside styles
const std::set<std::string> Placing{"at", "turn", "scale", "colour", "bevel", "mirror", "around"};

// The words of a layer: its sizes first, then what places it.
struct Shape {
  std::vector<float> sizes;
  Mat4 placement{1};
  std::string colour = "white";
  float bevel = 0;
  bool mirror = false;
  int around = 1;
  StyleBook::Settings settings;  // for the style that it adds
};

Vec3 vectorAfter(const Outline& line, std::size_t at) {
  return {line.number(at + 1), line.number(at + 2), line.number(at + 3)};
}

Shape readShape(const Outline& line, std::size_t first) {
  Shape shape;
  Vec3 position(0), turn(0), scale(1);
  for (std::size_t i = first; i < line.words.size();) {
    const std::string& word = line.words[i];
    if (word == "at")
      position = vectorAfter(line, i), i += 4;
    else if (word == "turn")
      turn = vectorAfter(line, i), i += 4;
    else if (word == "scale")
      scale = vectorAfter(line, i), i += 4;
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
    else
      shape.sizes.push_back(line.number(i++));
  }
  shape.placement = glm::translate(Mat4(1), position) * glm::mat4_cast(fromEuler(turn)) * glm::scale(Mat4(1), scale);
  return shape;
}

// A gable roof that stands on its place, with the ridge along z.
Mesh roof(Vec3 size) {
  const float x = size.x / 2, y = size.y, z = size.z / 2;
  std::vector<MeshVertex> vertices;
  Mesh::Part indices;
  // Corners in clockwise order, as seen from outside.
  const auto face = [&](std::initializer_list<Vec3> corners) {
    const Vec3* c = corners.begin();
    const Vec3 normal = glm::normalize(glm::cross(c[1] - c[0], c[2] - c[0]));
    const auto first = std::uint32_t(vertices.size());
    for (const Vec3 corner : corners) vertices.push_back({corner, normal, {0, 0}, {}});
    for (std::uint32_t i = 2; i < corners.size(); ++i) indices.insert(indices.end(), {first, first + i - 1, first + i});
  };
  const Vec3 front(0, y, z), back(0, y, -z);
  face({{-x, 0, -z}, {-x, 0, z}, front, back});
  face({{x, 0, z}, {x, 0, -z}, back, front});
  face({{-x, 0, z}, {x, 0, z}, front});
  face({{x, 0, -z}, {-x, 0, -z}, back});
  face({{-x, 0, -z}, {x, 0, -z}, {x, 0, z}, {-x, 0, z}});
  return Mesh(std::move(vertices), std::move(indices));
}

Mesh meshOf(const Outline& line, const Shape& shape) {
  const auto size = [&](std::size_t i) {
    if (i >= shape.sizes.size()) line.fail("\"" + line.key() + "\" needs more sizes");
    return shape.sizes[i];
  };
  if (line.key() == "box") return Mesh::box({size(0), size(1), size(2)}, shape.bevel);
  if (line.key() == "roof") return roof({size(0), size(1), size(2)});
  if (line.key() == "cone") return Mesh::cone(size(0), size(1), 12);
  if (line.key() == "cylinder") return Mesh::cylinder(size(0), size(1), 12, shape.sizes.size() > 2 ? size(2) : -1);
  if (line.key() == "ball") {
    Mesh ball;
    const Vec3 radii = shape.sizes.size() > 2 ? Vec3(size(0), size(1), size(2)) : Vec3(size(0));
    return ball.add(Mesh::sphere(1, std::max({radii.x, radii.y, radii.z}) < 0.12f ? 5 : 7), glm::scale(Mat4(1), radii));
  }
  line.fail("there is no shape \"" + line.key() + "\"");
}

// Nearer the ground it is a little darker, which makes toys stand firmly.
void shade(Mesh& mesh, float ground, float height) {
  std::vector<MeshVertex> vertices = mesh.vertices();
  for (MeshVertex& vertex : vertices) {
    const float up = std::clamp((vertex.position.y + ground) / std::max(height * 0.45f, 0.01f), 0.0f, 1.0f);
    const float light = 0.78f + 0.22f * up;
    vertex.colour = {vertex.colour.r * light, vertex.colour.g * light, vertex.colour.b * light, vertex.colour.a};
  }
  mesh.setVertices(std::move(vertices));
}

std::string numbers(Vec3 value) {
  std::ostringstream text;
  text << value.x << " " << value.y << " " << value.z;
  return text.str();
}

}  // namespace

void ModelSource::addLayer(Node& node, const Outline& layer, const Mat4& placement, int depth) const {
  if (layer.key() == "part" || layer.key() == "link") {
    const Shape shape = readShape(layer, 2);
    for (const float side : {1.0f, -1.0f}) {
      if (side < 0 && !shape.mirror) continue;
      Node part{
          layer.word(1) + (shape.mirror ? side > 0 ? "R" : "L" : ""), Vec3(placement * shape.placement[3]), {}, {}};
      part.position.x *= side;
      Mat4 turned = placement * shape.placement;
      turned[3] = Vec4(0, 0, 0, 1);
      for (const Outline& child : layer.children)
        addLayer(part, child, glm::scale(Mat4(1), Vec3(side, 1, 1)) * turned, depth);
      node.children.push_back(std::move(part));
    }
    return;
  }
  const bool adds = layer.key() == "add";
  const Shape shape = readShape(layer, adds ? 2 : 1);
  if (adds && depth == DeepestStyle) layer.fail("the styles add each other");
  for (int i = 0; i < shape.around; ++i) {
    const Mat4 turn = glm::mat4_cast(fromEuler({0, 360.0f * float(i) / float(shape.around), 0}));
    for (const float side : {1.0f, -1.0f}) {
      if (side < 0 && !shape.mirror) continue;
      const Mat4 place = placement * turn * glm::scale(Mat4(1), Vec3(side, 1, 1)) * shape.placement;
      if (!adds) {
        node.mesh.add(meshOf(layer, shape), place, palette_.colour(shape.colour));
        continue;
      }
      for (const Outline& inner : book_.layers(layer, layer.word(1), shape.settings))
        addLayer(node, inner, place, depth + 1);
    }
  }
}

ModelSource::Model ModelSource::build(std::size_t index) const {
  const StyleBook::Item item = book_.item(index);
  const auto setting = [&](const std::string& name) {
    const auto found = item.settings.find(name);
    return found == item.settings.end() || found->second == "none" ? std::string() : found->second;
  };
  const std::string scaleText = setting("size");
  const float scale = scaleText.empty() ? 1 : std::strtof(scaleText.c_str(), nullptr);
  Node model{"Model", Vec3(0), {}, {}};
  try {
    for (const Outline& layer : item.layers) addLayer(model, layer, glm::scale(Mat4(1), Vec3(scale)), 0);
  } catch (const std::invalid_argument& error) {
    throw OutlineError(item.line, error.what());
  }

  Bounds bounds = model.mesh.bounds();
  for (const Node& part : model.children) {
    if (part.mesh.vertices().empty()) continue;
    bounds.min = glm::min(bounds.min, part.position + part.mesh.bounds().min);
    bounds.max = glm::max(bounds.max, part.position + part.mesh.bounds().max);
  }
  shade(model.mesh, 0, bounds.max.y);
  for (Node& part : model.children) shade(part.mesh, part.position.y, bounds.max.y);

  Model made{item.name, {}, {}};
  made.templateText = item.name.substr(item.name.rfind('/') + 1);
  if (!setting("layer").empty()) made.templateText += " layer " + setting("layer");
  made.templateText += "\n";
  if (!setting("animator").empty()) made.templateText += "  + Animator controller @" + setting("animator") + "\n";
  if (setting("collider") != "no")
    made.templateText += "  + Collider centre " + numbers(bounds.centre()) + " size " + numbers(bounds.size()) + "\n";
  write(made, model, item.name, 2);
  return made;
}

void ModelSource::write(Model& model, const Node& node, const std::string& meshName, int indent) const {
  const std::string before(std::size_t(indent), ' ');
  model.templateText += before + node.name;
  if (node.position != Vec3(0)) model.templateText += " at " + numbers(node.position);
  model.templateText += "\n";
  if (!node.mesh.vertices().empty()) {
    model.templateText += before + "  + MeshRenderer mesh " + meshName + "\n";
    model.meshes.push_back({meshName, node.mesh});
  }
  for (const Node& child : node.children) write(model, child, meshName + "_" + child.name, indent + 2);
}

}  // namespace talvora::pipeline

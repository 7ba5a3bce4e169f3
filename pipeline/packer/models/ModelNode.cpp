#include "pipeline/packer/models/ModelNode.hpp"

#include <algorithm>
#include <optional>
#include <sstream>
#include <tuple>

#include "engine/anim/Controller.hpp"

namespace talvora::pipeline {

namespace {

std::string vectorToText(Vec3 value, const char* between = " ") {
  std::ostringstream text;
  text << value.x << between << value.y << between << value.z;
  return text.str();
}

// Calls `visit` with each node that has a mesh, and the node's position in the model.
template <class Visit>
void forEachMesh(ModelNode& node, Vec3 place, const Visit& visit) {
  if (!node.mesh.vertices().empty()) visit(node, place);
  for (ModelNode& child : node.children) forEachMesh(child, place + child.position, visit);
}

// True if the mesh has a material of its own, which may have a texture or be transparent.
bool hasOwnMaterial(const ModelNode& node) {
  return std::ranges::any_of(node.components, [](const Outline& component) {
    return std::ranges::find(component.words, "materials") != component.words.end();
  });
}

void removeHiddenParts(ModelNode& node) {
  if (hasOwnMaterial(node)) return;
  std::vector<MeshVertex> vertices = node.mesh.vertices();
  for (MeshVertex& vertex : vertices) vertex.uv = Vec2(0);  // so that faces can share vertices
  node.mesh.setVertices(std::move(vertices));
  node.mesh = removeHiddenTriangles(node.mesh, node.solids);
}

// Darkens the colours near the ground, except on faces that point up. This makes models look as if they stand on the
// ground.
void darkenNearGround(Mesh& mesh, float ground, float height) {
  std::vector<MeshVertex> vertices = mesh.vertices();
  for (MeshVertex& vertex : vertices) {
    const float up = std::clamp((vertex.position.y + ground) / std::max(height * 0.45f, 0.01f), 0.0f, 1.0f);
    const Colour light = lerp(Colour{0.68f, 0.71f, 0.78f}, Colour(), std::max(up, vertex.normal.y));
    vertex.colour = {vertex.colour.r * light.r, vertex.colour.g * light.g, vertex.colour.b * light.b, vertex.colour.a};
  }
  mesh.setVertices(std::move(vertices));
}

// Returns the position of a descendant relative to the node. `path` consists of names, such as "Arm/Hand".
Vec3 positionOf(const ModelNode& node, const std::string& path, const Outline& line) {
  Vec3 place(0);
  const ModelNode* at = &node;
  std::istringstream names(path == "." ? "" : path);
  for (std::string name; std::getline(names, name, '/');) {
    const auto child = std::ranges::find(at->children, name, &ModelNode::name);
    if (child == at->children.end()) line.fail("\"" + node.name + "\" has no part \"" + path + "\"");
    at = &*child;
    place += at->position;
  }
  return place;
}

// Checks that all objects named in the animator's lines exist. Replaces references such as "position=@Chimney" with the
// object's coordinates.
void resolvePositions(const ModelNode& node, Outline& lines) {
  for (Outline& line : lines.children) {
    if (line.key() == "move" || line.key() == "rest") positionOf(node, line.word(1), line);
    if (line.key() == "event" && node.components.empty())
      line.fail("\"" + node.name + "\" has no component for events");
    for (std::string& word : line.words) {
      const std::size_t at = word.find("=@");
      if (at != word.npos)
        word = word.substr(0, at + 1) + vectorToText(positionOf(node, word.substr(at + 2), line), ",");
    }
    resolvePositions(node, line);
  }
}

std::string createAnimatorText(const ModelNode& node) {
  Outline lines = node.animator;
  resolvePositions(node, lines);
  Controller::fromOutline(lines);  // reports mistakes now, while the line numbers are known
  std::string text;
  for (const Outline& line : lines.children) text += line.text();
  return text;
}

bool areEqual(const Mesh& one, const Mesh& other) {
  const auto fields = [](const MeshVertex& vertex) {
    return std::tie(vertex.position, vertex.normal, vertex.uv, vertex.colour);
  };
  return one.parts() == other.parts() && std::ranges::equal(one.vertices(), other.vertices(), {}, fields, fields);
}

// Adds a mesh and returns its path. Identical meshes, such as wheels and legs, are only stored once, so that they can
// be drawn in one call.
std::string addMesh(ModelSource::Model& model, const std::string& assetPath, const Mesh& mesh) {
  for (const auto& [path, known] : model.meshes)
    if (areEqual(known, mesh)) return path;
  model.meshes.push_back({assetPath, mesh});
  return assetPath;
}

void writeNode(ModelSource::Model& model, const ModelNode& node, const std::string& assetPath, int indent) {
  std::string& text = model.templateText;
  text += std::string(std::size_t(indent), ' ') + node.name;
  if (node.position != Vec3(0)) text += " at " + vectorToText(node.position);
  if (node.turn != Vec3(0)) text += " turn " + vectorToText(node.turn);
  if (node.scale != Vec3(1)) text += " scale " + vectorToText(node.scale);
  for (const std::string& word : node.words) text += " " + word;
  text += "\n";

  std::vector<Outline> components = node.components;
  // Sets a field of a component, unless the source already sets it. Adds the component if it is missing.
  const auto provide = [&](const std::string& type, const std::string& field, const std::string& value) {
    auto line = std::ranges::find_if(components, [&](const Outline& known) { return known.word(1) == type; });
    if (line == components.end()) line = components.insert(components.begin(), Outline{0, {"+", type}});
    line->words.insert(line->words.begin() + 2, {field, value});
  };
  if (!node.animator.children.empty()) {
    provide("Animator", "controller", "@" + assetPath + "_Animator");
    model.animators.emplace_back(assetPath + "_Animator", createAnimatorText(node));
  }
  if (!node.mesh.vertices().empty()) provide("MeshRenderer", "mesh", addMesh(model, assetPath, node.mesh));
  for (const Outline& component : components) text += component.text(indent + 2);
  for (const ModelNode& child : node.children) writeNode(model, child, assetPath + "_" + child.name, indent + 2);
}

}  // namespace

ModelNode& ModelNode::findOrAdd(const std::string& childName) {
  const auto found = std::ranges::find(children, childName, &ModelNode::name);
  return found != children.end() ? *found : children.emplace_back(ModelNode{childName});
}

ModelSource::Model finishModel(const std::string& path, ModelNode root, const std::string& collider) {
  std::optional<Bounds> all;
  forEachMesh(root, Vec3(0), [&](const ModelNode& node, Vec3 place) {
    const Bounds own{node.mesh.bounds().min + place, node.mesh.bounds().max + place};
    all = all ? Bounds{glm::min(all->min, own.min), glm::max(all->max, own.max)} : own;
  });
  forEachMesh(root, Vec3(0), [&](ModelNode& node, Vec3 place) {
    removeHiddenParts(node);
    darkenNearGround(node.mesh, place.y, all->max.y);
    if (collider == "mesh" && !hasOwnMaterial(node))
      node.components.push_back(Outline::parse("+ Collider shape Mesh").children.front());
  });
  if (collider == "yes" && all) {
    const std::string box = "+ Collider centre " + vectorToText(all->centre()) + " size " + vectorToText(all->size());
    root.components.insert(root.components.begin(), Outline::parse(box).children.front());
  }
  ModelSource::Model model{path};
  writeNode(model, root, path, 0);
  return model;
}

}  // namespace talvora::pipeline

#pragma once

#include <list>
#include <string>
#include <vector>

#include "pipeline/packer/models/ModelSource.hpp"
#include "pipeline/packer/models/Slimming.hpp"

namespace talvora::pipeline {

// An object of a model that is being put together.
struct ModelNode {
  std::string name;
  Vec3 position{0}, turn{0}, scale{1};
  std::vector<std::string> words;  // further settings of its line in the template
  Mesh mesh;
  std::vector<Solid> solids;  // what the mesh was put together from
  std::vector<Outline> components;
  Outline animator;  // has no lines where there is none
  std::list<ModelNode> children;

  ModelNode& findOrAdd(const std::string& childName);
};

// Shades the meshes and writes the template and the animators. Throws OutlineError where an animator doesn't fit its
// model.
ModelSource::Model finishModel(const std::string& path, ModelNode root, const std::string& collider);

}  // namespace talvora::pipeline

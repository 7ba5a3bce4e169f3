#pragma once

#include <list>
#include <string>
#include <vector>

#include "pipeline/packer/models/ModelSource.hpp"
#include "pipeline/packer/models/Slimming.hpp"

namespace talvora::pipeline {

// An object of a model that is being built.
struct ModelNode {
  std::string name;
  Vec3 position{0}, turn{0}, scale{1};
  std::vector<std::string> words;  // other settings for the object's line in the template
  Mesh mesh;
  std::vector<Solid> solids;  // the shapes that make up the mesh
  std::vector<Outline> components;
  Outline animator;  // without lines if there is no animator
  std::list<ModelNode> children;

  ModelNode& findOrAdd(const std::string& childName);
};

// Shades the meshes, and creates the template and the animators. Throws OutlineError if an animator refers to objects
// that the model doesn't have.
ModelSource::Model finishModel(const std::string& path, ModelNode root, const std::string& collider);

}  // namespace talvora::pipeline

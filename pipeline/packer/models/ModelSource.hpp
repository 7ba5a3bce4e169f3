#pragma once

#include <string>
#include <vector>

#include "engine/visual/Mesh.hpp"
#include "pipeline/packer/Palette.hpp"
#include "pipeline/packer/StyleBook.hpp"

namespace talvora::pipeline {

// Models put together from simple shapes. A layer is one of
//
//   box W H D, ball R or RX RY RZ, cylinder R H and perhaps another R for its top, cone R H, roof W H D
//   add STYLE setting value...        all of another style
//   part NAME                         an object of its own, made of the lines below it: clips can move it
//   link NAME                         an empty object at which others are put
//
// with "at X Y Z", "turn X Y Z", "scale X Y Z", "colour C", "bevel B" (boxes), "mirror" (once more on the other side)
// and "around N" (N times around the upright axis) after it. Boxes and balls lie around their place, the others stand
// on it. The ground is at 0, and the model looks along +z.
class ModelSource {
 public:
  explicit ModelSource(const Palette& palette) : palette_(palette) {}

  struct NamedMesh {
    std::string name;  // the model's path, and that of the part
    Mesh mesh;
  };
  struct Model {
    std::string path;
    std::vector<NamedMesh> meshes;
    std::string templateText;
  };

  void read(const Outline& source) { book_.read(source); }
  std::size_t count() const { return book_.count(); }
  const std::string& path(std::size_t index) const { return book_.name(index); }
  // Throws OutlineError.
  Model build(std::size_t index) const;

 private:
  struct Node {
    std::string name;
    Vec3 position{0};
    Mesh mesh;
    std::vector<Node> children;
  };

  void addLayer(Node& node, const Outline& layer, const Mat4& placement, int depth) const;
  void write(Model& model, const Node& node, const std::string& meshName, int indent) const;

  const Palette& palette_;
  StyleBook book_;
};

}  // namespace talvora::pipeline

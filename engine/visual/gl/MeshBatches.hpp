#pragma once

#include <cstddef>
#include <vector>

#include "engine/visual/PaintedArea.hpp"
#include "engine/visual/gl/GlObject.hpp"

namespace talvora {

struct DrawStatistics;
class GlResources;

// Several instances of the same part of a mesh with the same material. They are drawn with one call.
struct MeshBatch {
  const MeshDraw* draw;  // the first instance
  std::size_t first, count;
  bool mirrored;
  float size;
};

// Groups meshes into batches, to draw them with few calls.
class MeshBatches {
 public:
  MeshBatches(GlResources& resources, DrawStatistics& statistics);

  // Uploads the positions of the meshes. Returns the batches in drawing order, valid until the next call.
  const std::vector<MeshBatch>& sort(MeshDraws meshes, const Mat4& toCamera);
  void draw(const MeshBatch& batch, const Mat4& worldToClip);

 private:
  struct Instance {
    Vec4 row0, row1, row2;
    Colour tint;
  };
  void bind(const MeshBatch& batch, unsigned vertexArray) const;

  GlResources& resources_;
  DrawStatistics& statistics_;
  const GlBuffer buffer_;
  std::vector<Instance> instances_;
  std::vector<MeshBatch> batches_;
};

// False if the box lies completely beyond one edge of the picture.
bool isInPicture(const Bounds& box, const Mat4& toClip);

}  // namespace talvora

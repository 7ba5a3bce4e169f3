/*
 * Turns a list of mesh draws into batches and issues the OpenGL calls for them. sort orders the
 * draws, writes one instance for each into a shared buffer, and returns batches that refer to
 * consecutive ranges of it; draw then binds such a range and draws the mesh part. The next sort
 * overwrites both the buffer and the list, so draw the batches before sorting again.
 */
#include "engine/visual/gl/MeshBatches.hpp"

#include <epoxy/gl.h>

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/gtc/matrix_access.hpp>
#include <tuple>

#include "engine/visual/gl/DrawStatistics.hpp"
#include "engine/visual/gl/GlResources.hpp"

namespace talvora {
namespace {

bool isOpaque(const MeshDraw* draw) { return draw->material->blend == Blend::Opaque; }

// A negative determinant means that the placement reverses the winding of triangles, as scaling x
// by -1 does.
bool isMirrored(const MeshDraw& draw) { return glm::determinant(glm::mat3(draw.placement)) < 0; }

float sizeOf(const MeshDraw& draw) { return glm::length(glm::mat3(draw.placement) * draw.mesh->bounds().size()); }

// Meshes with the same key can be drawn in one batch.
auto batchKey(const MeshDraw* draw) {
  // Mirroring is part of the key because the front face is set once for a whole batch.
  return std::tuple(draw->material.get(), draw->mesh.get(), draw->part, isMirrored(*draw));
}

}  // namespace

bool isInPicture(const Bounds& box, const Mat4& toClip) {
  const Vec4 depth = glm::row(toClip, 3);
  for (const int axis : {0, 1}) {
    for (const float side : {1.0f, -1.0f}) {
      const Vec4 plane = depth + side * glm::row(toClip, axis);
      // Measures the corner that reaches farthest to the inner side of the plane. If even that one
      // is outside, the whole box is. With an identity matrix, a box at x = 3 of size 2 gives -3 +
      // 1 + 1 = -1 for the right edge, so it isn't in the picture.
      const float farthest = glm::dot(Vec3(plane), box.centre()) + glm::dot(glm::abs(Vec3(plane)), box.size() * 0.5f);
      if (farthest + plane.w < 0) return false;
    }
  }
  return true;
}

MeshBatches::MeshBatches(GlResources& resources, DrawStatistics& statistics)
    : resources_(resources), statistics_(statistics) {}

const std::vector<MeshBatch>& MeshBatches::sort(MeshDraws meshes, const Mat4& toCamera) {
  // Opaque meshes come first, grouped into batches, then transparent ones from far to near.
  const auto firstClear = std::stable_partition(meshes.begin(), meshes.end(), isOpaque);
  // Places equal keys next to each other, as the loop below only compares a draw with the batch
  // before it.
  std::sort(meshes.begin(), firstClear, [](auto* a, auto* b) { return batchKey(a) < batchKey(b); });
  const Vec4 depth = glm::row(toCamera, 2);
  std::stable_sort(firstClear, meshes.end(), [&](const MeshDraw* a, const MeshDraw* b) {
    return glm::dot(depth, a->placement[3]) > glm::dot(depth, b->placement[3]);
  });

  instances_.clear();
  batches_.clear();
  for (const MeshDraw* draw : meshes) {
    if (batches_.empty() || batchKey(batches_.back().draw) != batchKey(draw))
      batches_.push_back({draw, instances_.size(), 0, isMirrored(*draw), sizeOf(*draw)});
    ++batches_.back().count;
    const Mat4& m = draw->placement;
    // The last row is left out, since it is 0, 0, 0, 1 for placements that only move, turn, scale
    // or shear.
    instances_.push_back({glm::row(m, 0), glm::row(m, 1), glm::row(m, 2), draw->tint});
  }
  // Draws large meshes such as the ground last. Pixels that something else covers are then not shaded.
  const auto opaqueEnd = std::ranges::find_if_not(batches_, isOpaque, &MeshBatch::draw);
  // Moving batches is harmless to the instances, because each batch keeps the position of its
  // first one. Transparent batches stay in their order.
  std::stable_sort(batches_.begin(), opaqueEnd, [](auto& a, auto& b) { return a.size < b.size; });

  glBindBuffer(GL_ARRAY_BUFFER, buffer_);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(instances_.size() * sizeof(Instance)), instances_.data(), GL_STREAM_DRAW);
  return batches_;
}

void MeshBatches::draw(const MeshBatch& batch, const Mat4& worldToClip) {
  const GlResources::MeshBuffers& mesh = resources_.mesh(*batch.draw->mesh);
  const auto part = std::size_t(batch.draw->part);
  // A negative part becomes a huge number in the conversion and is skipped here too.
  if (part >= mesh.parts.size()) return;
  bind(batch, mesh.array);

  // Skips invisible pieces. Draws neighbouring visible pieces with one call.
  const std::vector<GlResources::MeshBuffers::Piece>& pieces = mesh.parts[part];
  const Mat4 toClip = worldToClip * batch.draw->placement;
  const auto isSeen = [&](const auto& piece) {
    // The test uses the placement of the first instance only, so a batch with several instances
    // draws all pieces. A single piece isn't tested either.
    return batch.count > 1 || pieces.size() == 1 || isInPicture(piece.bounds, toClip);
  };
  for (auto piece = pieces.begin(); piece != pieces.end();) {
    const auto first = std::find_if(piece, pieces.end(), isSeen);
    // Pieces of a part follow each other in the index buffer, so a run needs only one start and a
    // total count. If pieces 0, 1 and 3 are visible, this makes two calls.
    piece = std::find_if_not(first, pieces.end(), isSeen);
    int count = 0;
    for (auto seen = first; seen != piece; ++seen) count += seen->count;
    if (count == 0) continue;
    glDrawElementsInstanced(GL_TRIANGLES, count, GL_UNSIGNED_INT, offset(first->start * sizeof(std::uint32_t)),
                            GLsizei(batch.count));
    statistics_.add(count, int(batch.count));
  }
}

void MeshBatches::bind(const MeshBatch& batch, unsigned vertexArray) const {
  glBindVertexArray(vertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, buffer_);
  // Three rows of the placement and the tint, which advance once per instance instead of once per
  // vertex. The pointers start at the batch's first instance, so they must be set again for each
  // batch.
  for (GLuint i = 0; i < 4; ++i) {
    glEnableVertexAttribArray(4 + i);
    glVertexAttribDivisor(4 + i, 1);
    glVertexAttribPointer(4 + i, 4, GL_FLOAT, GL_FALSE, sizeof(Instance),
                          offset(batch.first * sizeof(Instance) + i * sizeof(Vec4)));
  }
  glFrontFace(batch.mirrored ? GL_CW : GL_CCW);
}

}  // namespace talvora

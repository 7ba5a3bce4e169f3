#pragma once

#include <cstdint>
#include <vector>

#include "engine/visual/PaintedArea.hpp"
#include "engine/visual/gl/FrameBuffer.hpp"
#include "engine/visual/gl/ShadowMap.hpp"

namespace talvora {

// Caches the picture and the shadows of all meshes that don't move, so that only the other meshes have to be drawn. The
// cache is cleared when the camera moves.
class StillLayer {
 public:
  StillLayer(const GlScreen& screen, int shadowTexels);

  // Call once per frame. Divides the view's meshes into stillMeshes() and otherMeshes(). Returns true if the still
  // meshes must be drawn into frame() and shadows() again.
  bool update(const View& view, const Mat4& worldToSun);
  const MeshDraws& stillMeshes() const { return still_; }
  const MeshDraws& otherMeshes() const { return others_; }
  const FrameBuffer& frame() const { return frame_; }
  const ShadowMap& shadows() const { return shadows_; }

 private:
  struct Scene {  // everything that affects the look of all meshes
    Rect pixels;
    std::optional<Rect> clip;
    std::optional<Colour> clear;
    Mat4 toCamera{1}, toClip{1}, toSun{1};
    Environment environment;
    bool operator==(const Scene&) const = default;
  };
  using Hashes = std::vector<std::uint64_t>;  // sorted hashes of meshes
  bool updateCached(const Scene& scene, Hashes hashes);

  const DepthBuffer depth_;
  const FrameBuffer frame_;
  const ShadowMap shadows_;
  Scene scene_;
  Hashes cached_;  // the meshes in the cache
  Hashes steady_;  // meshes that haven't changed in the last `count_` frames
  int count_ = 0;  // frames since steady_ was reset
  int age_ = 0;    // frames since the cached meshes were drawn
  MeshDraws still_, others_;
};

}  // namespace talvora

#pragma once

#include <cstdint>
#include <vector>

#include "engine/visual/PaintedArea.hpp"
#include "engine/visual/gl/FrameBuffer.hpp"
#include "engine/visual/gl/ShadowMap.hpp"

namespace talvora {

// Caches the colours, depths and shadows of all meshes that don't move, as long as the camera doesn't move either. Then
// only the other meshes and their shadows have to be drawn.
class StillLayer {
 public:
  StillLayer(const GlScreen& screen, int shadowTexels);

  // Call once per frame. Divides the view's meshes into still and other ones. Returns true if the still meshes must be
  // drawn into frame() and shadows() again.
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
  using Hashes = std::vector<std::uint64_t>;  // of meshes, sorted
  bool updateCached(const Scene& scene, Hashes hashes);

  const DepthBuffer depth_;
  const FrameBuffer frame_;
  const ShadowMap shadows_;
  Scene scene_;
  Hashes cached_;  // the meshes in the cache
  Hashes steady_;  // the meshes that haven't changed since count_ was 0
  int count_ = 0;  // frames since steady_ was reset
  int age_ = 0;    // frames since the cached meshes were drawn
  MeshDraws still_, others_;
};

}  // namespace talvora

#include "engine/visual/gl/StillLayer.hpp"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/visual/gl/GlResources.hpp"
#include "engine/visual/gl/HashOf.hpp"

namespace talvora {
namespace {

constexpr int FramesToStandStill = 20;
// The cached meshes are drawn again after this many frames, or GlResources would free them as unused.
constexpr int FramesToLast = GlResources::FramesKept / 2;

// Returns 0 for transparent meshes, which can't be cached because they are drawn last. The hash includes the material's
// values, because they can change.
std::uint64_t hashOfMesh(const MeshDraw& draw) {
  const Material& material = *draw.material;
  if (material.blend != Blend::Opaque) return 0;
  const Texture* texture = material.texture.get();
  return hashOf(draw.mesh->id(), draw.mesh->version(), draw.part, draw.placement, draw.tint, draw.castsShadow,
                material.shader, material.colour, material.glow, material.textureOffset, material.textureScale,
                texture ? texture->id() : 0, texture ? texture->patches().size() : 0);
}

template <class Hashes>
Hashes intersection(const Hashes& a, const Hashes& b) {
  Hashes both;
  std::ranges::set_intersection(a, b, std::back_inserter(both));
  return both;
}

}  // namespace

StillLayer::StillLayer(const GlScreen& screen, int shadowTexels)
    : depth_(screen), frame_(screen, &depth_), shadows_(shadowTexels) {}

bool StillLayer::update(const View& view, const Mat4& worldToSun) {
  Hashes hashes;
  for (const MeshDraw& draw : view.meshes) hashes.push_back(hashOfMesh(draw));
  const bool mustDraw = updateCached(
      {view.pixels, view.clip, view.clear, view.toCamera, view.toClip, worldToSun, view.environment}, hashes);

  still_.clear();
  others_.clear();
  for (std::size_t i = 0; i < hashes.size(); ++i)
    (std::ranges::binary_search(cached_, hashes[i]) ? still_ : others_).push_back(&view.meshes[i]);
  return mustDraw;
}

// Removes meshes from the cache as soon as they change. Adds those that haven't changed for FramesToStandStill frames.
bool StillLayer::updateCached(const Scene& scene, Hashes hashes) {
  std::erase(hashes, 0);
  std::ranges::sort(hashes);
  if (scene != scene_) {
    scene_ = scene;
    cached_.clear();
    steady_ = std::move(hashes);
    count_ = 0;
    return false;
  }
  steady_ = intersection(steady_, hashes);
  Hashes next = intersection(cached_, hashes);
  if (++count_ == FramesToStandStill) {
    next = std::exchange(steady_, std::move(hashes));
    count_ = 0;
  }
  const bool mustDraw = next != cached_ || ++age_ == FramesToLast;
  if (mustDraw) age_ = 0;
  cached_ = std::move(next);
  return mustDraw;
}

}  // namespace talvora

#include "engine/visual/gl/StillLayer.hpp"

#include <epoxy/gl.h>

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/visual/gl/Canvas.hpp"
#include "engine/visual/gl/GlStore.hpp"
#include "engine/visual/gl/HashOf.hpp"

namespace talvora {
namespace {

constexpr int FramesOfACount = 20;
constexpr int FramesOfAPicture = GlStore::FramesKept / 2;  // or else the store would free what is only seen in it

// Materials are changed in place, so their values count. 0 for what must be drawn after all opaque meshes.
std::uint64_t lookOf(const MeshDraw& draw) {
  const Material& material = *draw.material;
  if (material.blend != Blend::Opaque) return 0;
  const Texture* texture = material.texture.get();
  return hashOf(draw.mesh->id(), draw.mesh->version(), draw.part, draw.placement, draw.tint, material.shader,
                material.colour, material.glow, material.textureOffset, material.textureScale,
                texture ? texture->id() : 0, texture ? texture->patches().size() : 0);
}

template <class Looks>
Looks common(const Looks& a, const Looks& b) {
  Looks both;
  std::ranges::set_intersection(a, b, std::back_inserter(both));
  return both;
}

}  // namespace

StillLayer::StillLayer(int shadowTexels) : shadows_(shadowTexels) {
  glGenFramebuffers(1, &frame_);
  glGenTextures(1, &colour_);
  glGenRenderbuffers(1, &depth_);
}

StillLayer::~StillLayer() {
  glDeleteFramebuffers(1, &frame_);
  glDeleteTextures(1, &colour_);
  glDeleteRenderbuffers(1, &depth_);
}

void StillLayer::resize(const Canvas& canvas) {
  canvas.store(colour_);
  glBindRenderbuffer(GL_RENDERBUFFER, depth_);
  glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, canvas.width, canvas.height);
  glBindFramebuffer(GL_FRAMEBUFFER, frame_);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, colour_, 0);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, depth_);
  scene_ = {};
}

bool StillLayer::follow(const View& view, const Mat4& worldToSun) {
  Looks looks;
  for (const MeshDraw& draw : view.meshes) looks.push_back(lookOf(draw));
  const bool mustPaint =
      update({view.pixels, view.clip, view.clear, view.toCamera, view.toClip, worldToSun, view.environment}, looks);

  held_.clear();
  others_.clear();
  for (std::size_t i = 0; i < looks.size(); ++i)
    (std::ranges::binary_search(painted_, looks[i]) ? held_ : others_).push_back(&view.meshes[i]);
  return mustPaint;
}

bool StillLayer::update(const Scene& scene, Looks looks) {
  std::erase(looks, 0);
  std::ranges::sort(looks);
  if (scene != scene_) {
    scene_ = scene;
    painted_.clear();
    steady_ = std::move(looks);
    count_ = 0;
    return false;
  }
  steady_ = common(steady_, looks);
  Looks next = common(painted_, looks);
  if (++count_ == FramesOfACount) {
    next = std::exchange(steady_, std::move(looks));
    count_ = 0;
  }
  const bool isOld = next != painted_ || ++age_ == FramesOfAPicture;
  if (isOld) age_ = 0;
  painted_ = std::move(next);
  return isOld;
}

}  // namespace talvora

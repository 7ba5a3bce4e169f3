#pragma once

#include "engine/visual/gl/GlObject.hpp"
#include "engine/visual/gl/ShadowProjection.hpp"

namespace talvora {

// A square depth texture, drawn from the sun's view. Points farther away than the stored depth are in shadow.
class ShadowMap {
 public:
  explicit ShadowMap(int texels);  // per side

  // Fits the map to the visible part of the world. `seen` contains the lowest and highest visible point.
  void fitTo(const View& view, Heights seen);
  const Mat4& worldToClip() const { return worldToClip_; }
  Mat4 worldToTexture() const;
  float texelSize() const;                       // in world units
  float lowest() const { return seen_.lowest; }  // height of the lowest visible point

  unsigned texture() const { return texture_; }
  void bind() const;  // binds the map's frame buffer
  void clear() const;
  void copyTo(const ShadowMap& other) const;  // `other` must have the same size

 private:
  const int texels_;
  const GlFramebuffer frame_;
  const GlTexture texture_;
  Mat4 worldToClip_{1};
  Heights seen_;
};

}  // namespace talvora

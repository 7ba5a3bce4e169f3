#pragma once

namespace talvora {

// How far the light of the sun comes, as a square picture of depths.
class ShadowMap {
 public:
  explicit ShadowMap(int texels);  // on each side
  ~ShadowMap();
  ShadowMap(const ShadowMap&) = delete;
  ShadowMap& operator=(const ShadowMap&) = delete;

  int texels() const { return texels_; }
  unsigned frame() const { return frame_; }
  unsigned texture() const { return texture_; }
  void clear() const;
  void copyTo(const ShadowMap& other) const;  // of the same size

 private:
  const int texels_;
  unsigned frame_ = 0, texture_ = 0;
};

}  // namespace talvora

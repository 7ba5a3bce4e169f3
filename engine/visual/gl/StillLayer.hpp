#pragma once

#include <cstdint>
#include <vector>

#include "engine/visual/PaintedArea.hpp"
#include "engine/visual/gl/ShadowMap.hpp"

namespace talvora {

struct Canvas;

// A picture, with its depth, of all meshes that stand still while the camera does. A frame that begins with a copy of
// it has only the others left to draw, and their shadows.
class StillLayer {
 public:
  explicit StillLayer(int shadowTexels);
  ~StillLayer();
  StillLayer(const StillLayer&) = delete;
  StillLayer& operator=(const StillLayer&) = delete;

  void resize(const Canvas& canvas);

  // Sorts the next frame's meshes. True: those that it holds must first be painted into `frame()` and `shadows()`.
  bool follow(const View& view, const Mat4& worldToSun);
  const MeshDraws& held() const { return held_; }
  const MeshDraws& others() const { return others_; }
  unsigned frame() const { return frame_; }
  const ShadowMap& shadows() const { return shadows_; }

 private:
  struct Scene {  // what all meshes share
    Rect pixels;
    std::optional<Rect> clip;
    std::optional<Colour> clear;
    Mat4 toCamera{1}, toClip{1}, toSun{1};
    Environment environment;
    bool operator==(const Scene&) const = default;
  };
  using Looks = std::vector<std::uint64_t>;  // a number for each mesh in its place and material
  bool update(const Scene& scene, Looks looks);

  unsigned frame_ = 0, colour_ = 0, depth_ = 0;
  const ShadowMap shadows_;
  Scene scene_;
  Looks painted_, steady_;  // sorted; the second were in each frame since the count began
  int count_ = 0;           // frames
  int age_ = 0;             // of the picture, in frames
  MeshDraws held_, others_;
};

}  // namespace talvora

#pragma once

#include <cstdint>
#include <vector>

#include "engine/visual/Frame.hpp"
#include "engine/visual/gl/FrameBuffer.hpp"

namespace talvora {

// Caches the picture of a view without meshes. In a UI, little changes from frame to frame, so only the tiles with
// changes are drawn again.
class FlatLayer {
 public:
  FlatLayer(const GlScreen& screen, const DepthBuffer& depth);

  // Call once per frame. Returns false if much of the view has changed: drawing it directly is then faster.
  bool update(const View& view, Rect area);
  void clearChangedAreas() const;  // also binds the layer's frame buffer
  const std::vector<Rect>& changedAreas() const { return changed_; }
  const std::vector<Rect>& filledAreas() const { return filled_; }
  unsigned texture() const { return frame_.texture(); }

 private:
  using Hashes = std::vector<std::uint64_t>;  // of each tile's content, row by row; 0 if the tile is empty
  Hashes hashesOf(const View& view, Rect area) const;
  void add(std::uint64_t triangle, Rect box, Hashes& hashes) const;
  template <class Condition>
  std::vector<Rect> findTiles(Condition&& condition) const;

  const GlScreen& screen_;
  const int columns_, rows_;
  const FrameBuffer frame_;
  Hashes last_;    // of the last frame
  Hashes cached_;  // of the cached picture
  std::vector<Rect> changed_, filled_;
};

}  // namespace talvora

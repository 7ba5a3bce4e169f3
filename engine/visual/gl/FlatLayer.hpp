#pragma once

#include <cstdint>
#include <vector>

#include "engine/visual/Frame.hpp"

namespace talvora {

struct Canvas;

// A see-through picture of a flat view. Most of a UI looks as in the frame before, so only the tiles in which something
// has changed are painted anew, and all that hold anything are laid over what is below.
class FlatLayer {
 public:
  // Software draws in wrong colours where there is no depth buffer, though nothing flat uses it.
  FlatLayer(const Canvas& canvas, unsigned depthBuffer);
  ~FlatLayer();
  FlatLayer(const FlatLayer&) = delete;
  FlatLayer& operator=(const FlatLayer&) = delete;

  // False while much of the view changes: it is then quicker to paint it where it belongs.
  bool follow(const View& view, Rect area);
  // Makes the picture the one that is painted in. The changed parts are empty then.
  void wipe() const;
  const std::vector<Rect>& changed() const { return changed_; }
  const std::vector<Rect>& filled() const { return filled_; }
  unsigned picture() const { return picture_; }

 private:
  using Tiles = std::vector<std::uint64_t>;  // a number for all that each holds, row by row; 0 is nothing
  Tiles tilesOf(const View& view, Rect area) const;
  template <class Test>
  std::vector<Rect> join(Test&& test) const;

  const Canvas& canvas_;
  const int columns_, rows_;
  unsigned frame_ = 0, picture_ = 0;
  Tiles last_, painted_;
  std::vector<Rect> changed_, filled_;
};

}  // namespace talvora

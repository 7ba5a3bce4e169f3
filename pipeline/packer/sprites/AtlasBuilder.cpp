/*
 * Packs sprites into rows on as few columns of state as possible: a current position, a row height
 * and the height of each page. A first pass goes through the sprites from tallest to shortest and
 * only assigns places; the pages are created and drawn afterwards, when their heights are known.
 * Results are stored by original index, so sorting doesn't change their order.
 */
#include "pipeline/packer/sprites/AtlasBuilder.hpp"

#include <algorithm>
#include <numeric>
#include <stdexcept>

namespace talvora::pipeline {

namespace {

// Space around each sprite, in pixels. The sprite's edge pixels are repeated there, or neighbouring sprites would bleed
// into it when scaled.
constexpr int Gap = 2;

// Pastes eight copies shifted by one pixel around the sprite; `i` 4 is the unshifted one. That
// comes last, so that the copies don't cover it.
void drawWithRepeatedEdges(Picture& page, const Picture& sprite, int x, int y) {
  for (int i = 0; i < 9; ++i) {
    if (i != 4) page.paste(sprite, x + i % 3 - 1, y + i / 3 - 1);
  }
  page.paste(sprite, x, y);
}

}  // namespace

Atlas buildAtlas(std::span<const PaintedSprite> painted, int pageSize) {
  std::vector<std::size_t> order(painted.size());
  std::iota(order.begin(), order.end(), std::size_t{0});
  std::ranges::stable_sort(
      order, [&](std::size_t a, std::size_t b) { return painted[a].picture.height() > painted[b].picture.height(); });

  Atlas atlas;
  atlas.sprites.resize(painted.size());
  std::vector<int> heights;
  // Starting at the right edge makes the first sprite begin a row, and the empty `heights` then
  // opens the first page.
  int x = pageSize, y = 0, rowHeight = pageSize;
  for (const std::size_t index : order) {
    const Picture& picture = painted[index].picture;
    const int width = picture.width() + Gap * 2, height = picture.height() + Gap * 2;
    if (width > pageSize || height > pageSize)
      throw std::invalid_argument("the sprite \"" + painted[index].name + "\" is larger than a page of the atlas");
    if (x + width > pageSize) {
      // The first sprite of a row is its tallest because of the sorting, so its height is enough
      // for the whole row.
      x = 0, y += rowHeight, rowHeight = height;
    }
    if (heights.empty() || y + height > pageSize) {
      x = 0, y = 0, rowHeight = height;
      heights.push_back(0);
    }
    // The region leaves out the gap: a sprite placed at x 0 starts at pixel 2.
    atlas.sprites[index] = {index, heights.size() - 1, {{x + Gap, y + Gap}, {picture.width(), picture.height()}}};
    heights.back() = std::max(heights.back(), y + height);
    x += width;
  }
  for (const int height : heights) atlas.pages.emplace_back(pageSize, height);
  for (const PlacedSprite& placed : atlas.sprites)
    drawWithRepeatedEdges(atlas.pages[placed.page], painted[placed.sprite].picture, int(placed.region.min.x),
                          int(placed.region.min.y));
  return atlas;
}

}  // namespace talvora::pipeline

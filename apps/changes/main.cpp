// Compares two folders of pictures. Lists the pictures that differ, the most changed first, and draws each pair side by
// side.
#include <algorithm>
#include <cstdlib>
#include <iomanip>
#include <iostream>
#include <set>

#include "engine/base/Format.hpp"
#include "engine/visual/Picture.hpp"
#include "pipeline/packer/Sources.hpp"

using namespace talvora;
using namespace talvora::pipeline;

namespace {

constexpr int Rounding = 8;    // largest difference at which colour values (0 to 255) still count as equal
constexpr int Scattered = 50;  // pixels that may differ between two runs of the same commit

// One entry for each picture name. compare() fills it in, and a count of 0 afterwards means that
// it found no difference.
struct Change {
  Path name;
  int pixels = 0;
  // The bounds start inside out, so the first changed pixel sets all four through min and max.
  // right and bottom are the last changed column and row, not one past them.
  int left = 1 << 30, top = 1 << 30, right = 0, bottom = 0;  // bounds of the changed pixels
};

Picture loadIfExists(const Path& file) { return exists(file) ? Picture::load(file) : Picture(); }

// A point outside either picture counts as different, so pictures of unequal size differ wherever
// only one of them has pixels. This check must stay ahead of the calls to pixel().
bool isSimilar(const Picture& before, const Picture& after, int x, int y) {
  for (const Picture* picture : {&before, &after})
    if (x >= picture->width() || y >= picture->height()) return false;
  // Compares the first three values of a pixel and ignores what follows them. 100 and 108 count as
  // equal, 100 and 109 don't.
  return std::equal(before.pixel(x, y), before.pixel(x, y) + 3, after.pixel(x, y),
                    [](int one, int other) { return std::abs(one - other) <= Rounding; });
}

// Files with equal bytes return before any decoding, which leaves the count at 0. Writes to
// nothing but the given Change, so list() can run it in parallel.
void compare(const Path& before, const Path& after, Change& change) {
  if (exists(before) && exists(after) && readFile(before) == readFile(after)) return;
  const Picture one = loadIfExists(before), other = loadIfExists(after);
  // Covers the larger width and height, so that the strip which only one picture has is counted.
  // Sizes of 100x50 and 100x60 give at least 1000 changed pixels.
  for (int y = 0; y < std::max(one.height(), other.height()); ++y) {
    for (int x = 0; x < std::max(one.width(), other.width()); ++x) {
      if (isSimilar(one, other, x, y)) continue;
      ++change.pixels;
      change.left = std::min(change.left, x), change.right = std::max(change.right, x);
      change.top = std::min(change.top, y), change.bottom = std::max(change.bottom, y);
    }
  }
}

// Draws both pictures side by side, with a frame around the changed area.
Picture drawSideBySide(const Picture& before, const Picture& after, const Change& change) {
  constexpr int Gap = 16, Margin = 6, Line = 2;
  // Also the x position of the second picture. Widths of 100 and 120 give a half of 136 and a
  // total width of 256, without a gap at the right end.
  const int half = std::max(before.width(), after.width()) + Gap;
  Picture both(2 * half - Gap, std::max(before.height(), after.height()), {1, 1, 1, 1});
  both.paste(before, 0, 0);
  both.paste(after, half, 0);
  const int width = change.right - change.left + 2 * Margin, height = change.bottom - change.top + 2 * Margin;
  const Picture across(width, Line, {1, 0, 0, 1}), down(Line, height, {1, 0, 0, 1});
  // Draws the same frame in both halves. Near an edge, x and y can be negative, so this relies on
  // paste() to accept positions outside the picture.
  for (const int x : {change.left - Margin, half + change.left - Margin}) {
    const int y = change.top - Margin;
    both.paste(across, x, y), both.paste(across, x, y + height);
    both.paste(down, x, y), both.paste(down, x + width, y);
  }
  return both;
}

void list(const Path& before, const Path& after, const Path& output) {
  std::set<Path> names;
  // Names are relative to their folder, so a picture that is in both folders gets a single entry.
  for (const Path& folder : {before, after})
    for (const Path& file : filesBelow(folder))
      if (file.extension() == ".png") names.insert(file.lexically_relative(folder));
  std::vector<Change> changes;
  // All entries must exist before the parallel loop: each task then writes to its own element, and
  // the vector no longer grows.
  for (const Path& name : names) changes.push_back({name});

  forEachInParallel(changes.size(),
                    [&](std::size_t i) { compare(before / changes[i].name, after / changes[i].name, changes[i]); });
  // Drops equal pictures too, since their count is 0. Exactly 50 changed pixels are dropped, 51
  // are kept.
  std::erase_if(changes, [](const Change& change) { return change.pixels <= Scattered; });
  // Being stable, the sort keeps pictures with equal counts in the order of their names.
  std::ranges::stable_sort(changes, std::greater(), &Change::pixels);

  create_directories(output);
  // Must follow the sort, because the index becomes the rank in the file name. The picture
  // menu/shop.png at the top is saved as 001_menu_shop.png.
  forEachInParallel(changes.size(), [&](std::size_t i) {
    std::string name = changes[i].name;
    std::ranges::replace(name, '/', '_');
    drawSideBySide(loadIfExists(before / changes[i].name), loadIfExists(after / changes[i].name), changes[i])
        .savePng(output / formatText("{0:D3}_{1}", i + 1, name));
  });
  for (const Change& change : changes) {
    // Each name comes from at least one of the folders, so a picture missing from the first must
    // be in the second.
    const char* side = !exists(before / change.name) ? "  new" : !exists(after / change.name) ? "  gone" : "";
    std::cout << std::setw(8) << change.pixels << "  " << change.name.string() << side << "\n";
  }
  std::cout << changes.size() << " of " << names.size() << " pictures differ: " << output.string() << "\n";
}

}  // namespace

// Returns 0 even if pictures differ. 2 means wrong usage, and 1 an exception.
int main(int count, char** arguments) {
  if (count != 4) {
    std::cerr << "usage: changes BEFORE AFTER OUTPUT\n";
    return 2;
  }
  try {
    list(arguments[1], arguments[2], arguments[3]);
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
  }
}

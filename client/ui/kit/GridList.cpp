/*
 * Lays out a flat sequence of cells as rows of an InfiniteScroll.
 */
#include "client/ui/kit/GridList.hpp"

namespace talvora {

void GridList::SetCells(std::size_t count, Filler fill) {
  const int perRow = CellsPerRow(), cells = static_cast<int>(count);
  if (perRow == 0) return;
  const auto fillRow = [perRow, cells, fill = std::move(fill)](int row, Object& view) {
    for (int column = 0; column < perRow; ++column) {
      Object& cell = *view.children()[column];
      const int number = row * perRow + column;
      // Seven cells at three per row need (7 + 2) / 3 = 3 rows; the last shows cell 6 and hides
      // two.
      cell.setActive(number < cells);
      if (number < cells) fill(number, cell);
    }
  };
  SetItems((cells + perRow - 1) / perRow, {NoOwner, fillRow});
}

}  // namespace talvora

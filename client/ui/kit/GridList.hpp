#pragma once

#include "client/ui/framework/widgets/InfiniteScroll.hpp"

namespace talvora {

// A scrolling list with several cells per row. The children of the row's template are the cells.
class GridList : public InfiniteScroll {
 public:
  // Shows `count` cells. Calls `fill` with the index and the object of each visible cell. Keeps the scroll position if
  // the list is already shown.
  void SetCells(std::size_t count, Filler fill);
  int CellsPerRow() const { return static_cast<int>(m_ItemBase->object().children().size()); }

  DESCRIBE(INHERITS(InfiniteScroll))
};

}  // namespace talvora

#pragma once

#include "client/ui/framework/widgets/InfiniteScroll.hpp"

namespace talvora {

// A list of any length with several cells in a row: the children of the row's template.
class GridList : public InfiniteScroll {
 public:
  // `fill` is given a cell's number and its view. Keeps the place of a list that is shown already.
  void SetCells(std::size_t count, Filler fill);
  int CellsPerRow() const { return static_cast<int>(m_ItemBase->object().children().size()); }

  DESCRIBE(INHERITS(InfiniteScroll))
};

}  // namespace talvora

#pragma once

#include <string>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/scene/Describe.hpp"

namespace talvora {

// The rows of a short list, all created at once. They come from the instance pool, and return there when the list is
// hidden. A layout on the same object arranges them.
class PooledRows : public ScreenPart {
 public:
  template <class Row>
  Row& Add() {
    return *AddObject().get<Row>();
  }
  void Clear();

 private:
  void OnHidden() override;
  Object& AddObject();

  std::string RowPath;

  DESCRIBE(FIELDS(RowPath))
};

}  // namespace talvora

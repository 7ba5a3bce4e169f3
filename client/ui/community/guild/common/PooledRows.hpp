#pragma once

#include <string>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/scene/Describe.hpp"

namespace talvora {

// A short list whose rows come from the instance pool, and go back when it is hidden. A layout beside it places them.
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

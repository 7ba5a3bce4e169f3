#pragma once

#include "client/foundation/pools/ObjectPool.hpp"

namespace talvora {

// A pool that returns its items one after another:
//   rows.Resize(lines.size()); rows.ResetIndex(); for (const auto& line : lines) show(rows.Next(), line);
template <class T>
class CachedList : public ObjectPool<T> {
 public:
  T& operator[](int index) override {
    if (index >= this->Size()) this->Resize(index + 1);
    return ObjectPool<T>::operator[](index);
  }

  // Returns the next item without activating it.
  T& Next() {
    if (index_ + 1 >= this->Count()) this->Resize(index_ + 2);
    return ObjectPool<T>::operator[](++index_);
  }
  void ResetIndex() { index_ = -1; }

 private:
  int index_ = -1;
};

}  // namespace talvora

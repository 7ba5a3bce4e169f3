#pragma once

#include <iterator>
#include <optional>

#include "client/sdk/cloud/binding/Error.hpp"

namespace talvora::Zumbra {

// Iterates over a native container, which must outlive the enumerator. Only detects modifications that change the
// container's size. `Reader` must have the functions `Count()` and `Read(index)`.
template <class Reader>
class Enumerator {
 public:
  using Item = decltype(std::declval<Reader>().Read(0));

  explicit Enumerator(Reader reader) : reader_(std::move(reader)), currentSize(reader_.Count()) {}

  bool MoveNext() {
    const int size = reader_.Count();
    currentObject.reset();
    if (size != currentSize) return false;
    if (currentIndex + 1 >= size) {
      currentIndex = size;
      return false;
    }
    currentObject.emplace(reader_.Read(++currentIndex));
    return true;
  }

  const Item& Current() const {
    if (currentIndex == -1) throw Error(ErrorKind::InvalidOperation, "Enumeration not started.");
    if (currentIndex >= currentSize) throw Error(ErrorKind::InvalidOperation, "Enumeration finished.");
    if (!currentObject) throw Error(ErrorKind::InvalidOperation, "Collection modified.");
    return *currentObject;
  }

  void Reset() {
    Dispose();
    if (reader_.Count() != currentSize) throw Error(ErrorKind::InvalidOperation, "Collection modified.");
  }

  void Dispose() {
    currentIndex = -1;
    currentObject.reset();
  }

  // The iterator interface for range-based for loops.
  Enumerator&& MoveToFirst() && { return std::move(++*this); }
  Enumerator& operator++() {
    MoveNext();
    return *this;
  }
  const Item& operator*() const { return Current(); }
  bool operator==(std::default_sentinel_t) const { return !currentObject; }

 private:
  Reader reader_;
  int currentIndex = -1;
  std::optional<Item> currentObject;
  int currentSize;
};

inline void RequireNotNegative(int value, const char* name) {
  if (value < 0) throw Error(ErrorKind::ArgumentOutOfRange, "Value is less than zero", name);
}

inline void RequireRange(std::int64_t index, std::int64_t count, std::int64_t size) {
  if (index + count > size) throw Error(ErrorKind::Argument, "Number of elements to copy is too large.");
}

}  // namespace talvora::Zumbra

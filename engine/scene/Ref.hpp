#pragma once

#include <compare>
#include <cstdint>
#include <functional>
#include <vector>

namespace talvora {

// Names one tracked object for its whole life. A slot is used again with the next generation, so that a
// handle of a destroyed object never names another one. Main thread only.
struct Handle {
  std::uint32_t slot = 0;
  std::uint32_t generation = 0;

  bool alive() const { return slot < generations.size() && generations[slot] == generation && slot != 0; }
  auto operator<=>(const Handle&) const = default;

 private:
  friend class Tracked;
  static inline std::vector<std::uint32_t> generations{0};
  static inline std::vector<std::uint32_t> freeSlots;
};

// Base of everything that Ref and Action may outlive.
class Tracked {
 public:
  Tracked();
  Tracked(const Tracked&) : Tracked() {}
  Tracked& operator=(const Tracked&) { return *this; }
  virtual ~Tracked();
  Handle handle() const { return handle_; }

 private:
  Handle handle_;
};

[[noreturn]] void throwDeadReference();

// A reference that reads as none once its object was destroyed. Keep these, never raw pointers.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : target_(target), handle_(target ? target->handle() : Handle{}) {}
  Ref(T& target) : Ref(&target) {}
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.get())) {}

  T* get() const { return handle_.alive() ? target_ : nullptr; }
  explicit operator bool() const { return handle_.alive(); }
  // Using a destroyed object throws; the hook or callback that did it ends there.
  T* operator->() const { return handle_.alive() ? target_ : (throwDeadReference(), nullptr); }
  T& operator*() const { return *operator->(); }

  Handle handle() const { return handle_; }
  friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }
  friend bool operator==(const Ref& a, const T* b) { return a.get() == b; }

 private:
  T* target_ = nullptr;
  Handle handle_;
};

}  // namespace talvora

template <>
struct std::hash<talvora::Handle> {
  std::size_t operator()(talvora::Handle h) const noexcept { return (std::size_t{h.generation} << 32) ^ h.slot; }
};
template <class T>
struct std::hash<talvora::Ref<T>> {
  std::size_t operator()(const talvora::Ref<T>& r) const noexcept { return std::hash<talvora::Handle>{}(r.handle()); }
};

#pragma once

#include <compare>
#include <cstdint>
#include <functional>
#include <vector>

namespace talvora {

// Identifies a tracked object. Slots are reused with a new generation, so the handle of a destroyed object never refers
// to another one. Main thread only.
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

// Base class of everything that a Ref or an Action can refer to.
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

// A reference that becomes null when its object is destroyed. Store these instead of raw pointers.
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
  // Throws if the object was destroyed. The error ends the current hook or callback.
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

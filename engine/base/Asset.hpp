#pragma once

#include <functional>
#include <memory>
#include <string>
#include <typeindex>

namespace talvora {

// Returns the content of the asset's file. Reads the file on every call. Also works after the bundle was closed.
using AssetFile = std::function<std::string()>;

// A shared pointer to a loaded asset of any type: a sprite, a sound, a text. The asset remains valid after its bundle
// has been closed.
class Asset {
 public:
  Asset() = default;
  template <class T>
  Asset(std::shared_ptr<T> object)
      : type_(typeid(T)), object_(std::const_pointer_cast<std::remove_const_t<T>>(object)) {}
  Asset(std::type_index type, std::shared_ptr<void> object) : type_(type), object_(std::move(object)) {}

  // Null if the asset has another type.
  template <class T>
  std::shared_ptr<T> as() const {
    return type_ == typeid(T) ? std::static_pointer_cast<T>(object_) : nullptr;
  }
  std::type_index type() const { return type_; }
  const std::shared_ptr<void>& object() const { return object_; }

  explicit operator bool() const { return object_ != nullptr; }
  bool operator==(const Asset& other) const { return object_ == other.object_; }

 private:
  std::type_index type_ = typeid(void);
  std::shared_ptr<void> object_;
};

}  // namespace talvora

#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <type_traits>
#include <variant>
#include <vector>

#include "engine/base/Asset.hpp"
#include "engine/base/EnumNames.hpp"
#include "engine/base/Math.hpp"
#include "engine/scene/Ref.hpp"

namespace talvora {

class Object;
class Component;

// The value of a field in a template, or the argument of a function that is called by name.
class Value {
 public:
  using List = std::vector<Value>;
  using Data = std::variant<std::monostate, bool, std::int64_t, double, std::string, Vec2, Vec3, Vec4, Colour,
                            Ref<Object>, Ref<Component>, Asset, List>;

  // These are defined in the source file, because compiling them in every file that uses a Value would slow down the
  // build.
  Value();
  Value(const Value& other);
  Value(Value&& other) noexcept;
  Value& operator=(const Value& other);
  Value& operator=(Value&& other) noexcept;
  ~Value();

  Value(bool value);
  Value(std::int64_t value);
  Value(double value);
  Value(std::string value);
  Value(Vec2 value);
  Value(Vec3 value);
  Value(Vec4 value);
  Value(Colour value);
  Value(Ref<Object> value);
  Value(Ref<Component> value);
  Value(Asset value);
  Value(List value);
  Value(int value) : Value(std::int64_t{value}) {}
  Value(unsigned value) : Value(std::int64_t{value}) {}
  Value(float value) : Value(double{value}) {}
  Value(const char* value) : Value(std::string(value)) {}
  template <class T>
  Value(T* pointer) = delete;  // would convert to bool

  bool empty() const { return data.index() == 0; }
  bool asBool() const;
  std::int64_t asInt() const;
  double asNumber() const;
  std::string asText() const;

  Data data;
};

// Converts a field of type T to and from a Value. Specialise it for further types. Fields without a conversion can
// still be listed in DESCRIBE, so that clones copy them, but templates can't set them.
template <class T, class = void>
struct ValueTraits {
  static constexpr bool converts = false;
};

template <class T>
struct ValueTraits<T, std::enable_if_t<std::is_arithmetic_v<T> || std::is_enum_v<T>>> {
  static constexpr bool converts = true;
  static Value to(T value) {
    if constexpr (std::is_same_v<T, bool>)
      return Value(value);
    else if constexpr (std::is_floating_point_v<T>)
      return Value(static_cast<double>(value));
    else
      return Value(static_cast<std::int64_t>(value));
  }
  static T from(const Value& value) {
    if constexpr (std::is_same_v<T, bool>)
      return value.asBool();
    else if constexpr (std::is_floating_point_v<T>)
      return static_cast<T>(value.asNumber());
    else if constexpr (std::is_enum_v<T>)
      return enumFromName<T>(value.asText()).value_or(static_cast<T>(value.asInt()));
    else
      return static_cast<T>(value.asInt());
  }
};

template <>
struct ValueTraits<std::string> {
  static constexpr bool converts = true;
  static Value to(const std::string& value) { return Value(value); }
  static std::string from(const Value& value) { return value.asText(); }
};

template <class T>
  requires(std::is_same_v<T, Vec2> || std::is_same_v<T, Vec3> || std::is_same_v<T, Vec4> || std::is_same_v<T, Colour> ||
           std::is_same_v<T, Ref<Object>>)
struct ValueTraits<T> {
  static constexpr bool converts = true;
  static Value to(const T& value) { return Value(value); }
  static T from(const Value& value) {
    const T* held = std::get_if<T>(&value.data);
    return held ? *held : T{};
  }
};

// Returns the component in `value`. If `value` contains an object, returns the object's first component that matches.
Component* findComponent(const Value& value, bool (*matches)(const Component&));

template <class T>
  requires std::is_base_of_v<Component, T>
struct ValueTraits<Ref<T>> {
  static constexpr bool converts = true;
  static Value to(const Ref<T>& value) { return Value(Ref<Component>(value)); }
  static Ref<T> from(const Value& value) {
    const auto matches = [](const Component& component) { return dynamic_cast<const T*>(&component) != nullptr; };
    return dynamic_cast<T*>(findComponent(value, matches));
  }
};

// For fields that share an asset, such as a mesh.
template <class T>
struct ValueTraits<std::shared_ptr<T>> {
  static constexpr bool converts = true;
  static Value to(const std::shared_ptr<T>& value) { return Value(Asset(value)); }
  static std::shared_ptr<T> from(const Value& value) {
    const auto* asset = std::get_if<Asset>(&value.data);
    return asset ? asset->as<T>() : nullptr;
  }
};

// For fields that hold their own copy of an asset, such as a sprite. Their type must declare `using CopiedFromAsset =
// void;`.
template <class T>
struct ValueTraits<T, typename T::CopiedFromAsset> {
  static constexpr bool converts = true;
  static Value to(const T& value) { return Value(Asset(std::make_shared<T>(value))); }
  static T from(const Value& value) {
    const auto shared = ValueTraits<std::shared_ptr<T>>::from(value);
    return shared ? *shared : T{};
  }
};

template <class T>
struct ValueTraits<std::vector<T>, std::enable_if_t<ValueTraits<T>::converts>> {
  static constexpr bool converts = true;
  static Value to(const std::vector<T>& values) {
    Value::List list;
    for (const T& value : values) list.push_back(ValueTraits<T>::to(value));
    return Value(std::move(list));
  }
  static std::vector<T> from(const Value& value) {
    std::vector<T> values;
    if (const auto* list = std::get_if<Value::List>(&value.data)) {
      for (const Value& element : *list) values.push_back(ValueTraits<T>::from(element));
    }
    return values;
  }
};

template <>
struct ValueTraits<Value> {
  static constexpr bool converts = true;
  static Value to(const Value& value) { return value; }
  static Value from(const Value& value) { return value; }
};

}  // namespace talvora

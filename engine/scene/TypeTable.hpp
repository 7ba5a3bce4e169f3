#pragma once

#include <cstring>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/scene/Action.hpp"
#include "engine/scene/Component.hpp"
#include "engine/scene/Value.hpp"

namespace talvora {

// Maps the objects and components of an original to their clones.
class CloneMap;
Tracked* cloneOf(Handle original, const CloneMap& map);  // null if it wasn't cloned

template <class T>
void remapRefs(T&, const CloneMap&) {}
template <class T>
void remapRefs(Ref<T>& reference, const CloneMap& map) {
  if (Tracked* clone = cloneOf(reference.handle(), map)) reference = dynamic_cast<T*>(clone);
}
template <class T>
void remapRefs(std::vector<T>& values, const CloneMap& map) {
  if constexpr (!std::is_same_v<T, bool>) {
    for (T& value : values) remapRefs(value, map);
  }
}

// A field of a component type that templates, clones and animations can access by name.
class FieldData {
 public:
  std::string name;
  const std::type_info* type = nullptr;
  bool required = false;  // templates must set it if it is a reference or a list of references

  // False if the field is a null reference, or a list that contains one.
  bool isBound(const Component& component) const;
  bool isAccessible() const { return kind_->get != nullptr; }
  Value get(const Component& component) const { return kind_->get(locate_(const_cast<Component&>(component), place_)); }
  void set(Component& component, const Value& value) const {
    kind_->set(locate_(component, place_), value);
    component.onFieldSet();
  }
  // The component type that a reference or a list of references points to. Null for other fields.
  const TypeData* target() const { return kind_->target ? &kind_->target() : nullptr; }
  // Returns a default element of a list field, from which TemplateReader sees how to parse the elements. Empty for
  // other fields.
  Value defaultElement() const { return kind_->defaultElement ? kind_->defaultElement() : Value(); }
  void copy(const Component& from, Component& to, const CloneMap& map) const {
    kind_->copy(locate_(const_cast<Component&>(from), place_), locate_(to, place_), map);
  }

 private:
  template <class T>
  friend class TypeInfo;

  struct Kind {
    Value (*get)(const void*) = nullptr;
    void (*set)(void*, const Value&) = nullptr;
    void (*copy)(const void*, void*, const CloneMap&) = nullptr;
    Value (*defaultElement)() = nullptr;
    const TypeData& (*target)() = nullptr;
  };
  template <class T>
  struct TargetOf {
    static constexpr const TypeData& (*type)() = nullptr;
  };
  template <class T>
    requires std::is_base_of_v<Component, T>
  struct TargetOf<Ref<T>> {
    static const TypeData& type();
  };
  template <class T>
  struct TargetOf<std::vector<T>> : TargetOf<T> {};
  template <class T>
  static constexpr Value (*defaultElementGetter())() {
    if constexpr (requires { requires std::is_same_v<T, std::vector<typename T::value_type>>; }) {
      return [] { return ValueTraits<typename T::value_type>::to({}); };
    } else {
      return nullptr;
    }
  }
  template <class T>
  static const Kind& kindOf() {
    static constexpr Kind kind = [] {
      Kind made;
      if constexpr (ValueTraits<T>::converts) {
        made.get = [](const void* field) { return ValueTraits<T>::to(*static_cast<const T*>(field)); };
        made.set = [](void* field, const Value& value) { *static_cast<T*>(field) = ValueTraits<T>::from(value); };
        made.defaultElement = defaultElementGetter<T>();
      }
      made.target = TargetOf<T>::type;
      made.copy = [](const void* from, void* to, const CloneMap& map) {
        *static_cast<T*>(to) = *static_cast<const T*>(from);
        remapRefs(*static_cast<T*>(to), map);
      };
      return made;
    }();
    return kind;
  }

  const Kind* kind_ = nullptr;
  void* (*locate_)(Component&, const char*) = nullptr;
  char place_[sizeof(int Component::*)]{};  // the member pointer that locate_ needs
};

// A function that messages, animation events and delayed calls can call by name, with at most one argument.
class OperationData {
 public:
  std::string name;
  void invoke(Component& component, const Value& argument) const { invoke_(component, method_, argument); }

 private:
  template <class T>
  friend class TypeInfo;
  void (*invoke_)(Component&, const char*, const Value&) = nullptr;
  char method_[sizeof(void(Component::*)())]{};
};

class TypeData {
 public:
  std::string name;
  const std::type_info* id = nullptr;
  std::vector<FieldData> fields;
  std::vector<OperationData> operations;
  std::unique_ptr<Component> (*create)() = nullptr;  // null if the type has no default constructor
  int updateOrder = 0;
  bool onePerObject = false;  // adding the component by name returns an existing one; set by T::OnePerObject
  bool hasStart = true, hasFixedStep = true, hasUpdate = true, hasLateUpdate = true;

  const FieldData* field(std::string_view fieldName) const;
  const OperationData* operation(std::string_view operationName) const;

 private:
  template <class T>
  friend class TypeInfo;
  FieldData& addField(std::string_view fieldName, const std::type_info& type, bool required);
  OperationData& addOperation(std::string_view operationName);
  void inherit(const TypeData& base);
};

template <class T>
class TypeInfo;

// All component types by name. Types that templates use are registered before main() runs (see Describe.hpp), others
// when they are first used.
class TypeTable {
 public:
  template <class T>
  static const TypeData& add();
  static const TypeData* find(std::string_view name);
  static std::vector<const TypeData*> all();

 private:
  static TypeData& addType(const std::type_info& id);
};

// Lists the fields and operations of a component that templates can use. The macro DESCRIBE usually writes the
// component's Describe function. Write this function yourself if templates use other names than the code:
//   static void Describe(TypeInfo<Image>& type) { type.field("sprite", &Image::sprite_); }
template <class T>
class TypeInfo {
 public:
  explicit TypeInfo(TypeData& data) : data_(data) {}

  template <class Owner, class Field>
  TypeInfo& field(std::string_view name, Field Owner::* member, bool required = false) {
    return addField<Owner, Field>(name, member, required);
  }
  // Lists a field inside a member, such as the size in a text's style. `partOf` returns a reference to it.
  template <class Owner, class Field>
  TypeInfo& field(std::string_view name, Field& (*partOf)(Owner&)) {
    return addField<Owner, Field>(name, partOf, false);
  }

  template <class Owner, class Result, class... Parameter>
    requires(sizeof...(Parameter) <= 1)
  TypeInfo& operation(std::string_view name, Result (Owner::*method)(Parameter...)) {
    OperationData& operation = data_.addOperation(name);
    operation.invoke_ = [](Component& component, const char* stored, const Value& argument) {
      Result (Owner::*pointer)(Parameter...);
      std::memcpy(&pointer, stored, sizeof pointer);
      auto& owner = static_cast<Owner&>(component);
      if constexpr (std::is_void_v<Result>) {
        (owner.*pointer)(ValueTraits<std::decay_t<Parameter>>::from(argument)...);
      } else {
        auto result = (owner.*pointer)(ValueTraits<std::decay_t<Parameter>>::from(argument)...);
        if constexpr (requires { std::move(result).startOn(component); }) std::move(result).startOn(component);
      }
    };
    std::memcpy(operation.method_, &method, sizeof method);
    return *this;
  }

  // Adds everything that the base class describes.
  template <class Base>
  TypeInfo& inherits() {
    data_.inherit(TypeTable::add<Base>());
    return *this;
  }

 private:
  template <class Owner, class Field, class Place>
  TypeInfo& addField(std::string_view name, Place place, bool required) {
    FieldData& field = data_.addField(name, typeid(Field), required);
    field.kind_ = &FieldData::kindOf<Field>();
    field.locate_ = [](Component& component, const char* stored) -> void* {
      Place found;
      std::memcpy(&found, stored, sizeof found);
      return const_cast<std::remove_const_t<Field>*>(&std::invoke(found, static_cast<Owner&>(component)));
    };
    static_assert(sizeof place <= sizeof field.place_);
    std::memcpy(field.place_, &place, sizeof place);
    return *this;
  }

  TypeData& data_;
};

namespace detail {

template <class Described>
Described* describedTypeOf(void (*)(TypeInfo<Described>&));

// True if T overrides the hook. Also true if the override is private, because &T::hook isn't accessible then.
#define TALVORA_OVERRIDES(T, hook) (!requires { requires std::is_same_v<decltype(&T::hook), void (Component::*)()>; })

}  // namespace detail

template <class T>
  requires std::is_base_of_v<Component, T>
const TypeData& FieldData::TargetOf<Ref<T>>::type() {
  return TypeTable::add<T>();
}

template <class T>
const TypeData& TypeTable::add() {
  static const TypeData& known = []() -> const TypeData& {
    TypeData& data = addType(typeid(T));
    if constexpr (std::is_default_constructible_v<T> && !std::is_abstract_v<T>) {
      data.create = []() -> std::unique_ptr<Component> { return std::unique_ptr<Component>(new T()); };
    }
    data.updateOrder = T::UpdateOrder;
    data.onePerObject = requires { T::OnePerObject; };
    data.hasStart = TALVORA_OVERRIDES(T, onStart);
    data.hasFixedStep = TALVORA_OVERRIDES(T, onFixedStep);
    data.hasUpdate = TALVORA_OVERRIDES(T, onUpdate);
    data.hasLateUpdate = TALVORA_OVERRIDES(T, onLateUpdate);
    TypeInfo<T> info(data);
    if constexpr (requires { T::Describe(info); }) {
      T::Describe(info);
    } else if constexpr (requires { &T::Describe; }) {
      info.template inherits<std::remove_pointer_t<decltype(detail::describedTypeOf(&T::Describe))>>();
    }
    if constexpr (requires { T::onRegistered(data); }) T::onRegistered(data);
    return data;
  }();
  return known;
}

}  // namespace talvora

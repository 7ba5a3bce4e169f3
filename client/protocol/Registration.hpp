// Creates the MessageType of a message from its list of fields. Include this header only in the sources in messages/.
#pragma once

#include <algorithm>
#include <numeric>
#include <type_traits>
#include <utility>

#include "client/protocol/Fields.hpp"
#include "client/protocol/Layout.hpp"
#include "client/protocol/Map.hpp"
#include "client/protocol/Message.hpp"
#include "client/protocol/Registry.hpp"
#include "client/protocol/Serializer.hpp"

namespace talvora::XDR::detail {

template <class T>
concept CustomCodec = requires { T::kMinSize; };

template <class T>
constexpr bool kIsList = false;
template <class E>
constexpr bool kIsList<std::vector<E>> = true;
template <class T>
constexpr bool kIsMap = false;
template <class K, class V>
constexpr bool kIsMap<Map<K, V>> = true;

// Chooses the kind at compile time; an enumeration counts as its underlying type. A type that
// matches no line, such as std::uint32_t, reaches the end without a value, which isn't allowed in
// a constant expression, so a message with such a field doesn't compile.
template <class T>
constexpr FieldKind KindOf() {
  if constexpr (std::is_enum_v<T>) return KindOf<std::underlying_type_t<T>>();
  if constexpr (std::is_same_v<T, bool>) return FieldKind::Bool;
  if constexpr (std::is_same_v<T, std::int8_t>) return FieldKind::Int8;
  if constexpr (std::is_same_v<T, std::uint8_t>) return FieldKind::UInt8;
  if constexpr (std::is_same_v<T, std::int16_t>) return FieldKind::Int16;
  if constexpr (std::is_same_v<T, std::uint16_t>) return FieldKind::UInt16;
  if constexpr (std::is_same_v<T, std::int32_t>) return FieldKind::Int32;
  if constexpr (std::is_same_v<T, std::int64_t>) return FieldKind::Int64;
  if constexpr (std::is_same_v<T, float>) return FieldKind::Float;
  if constexpr (std::is_same_v<T, double>) return FieldKind::Double;
  if constexpr (std::is_same_v<T, std::string>) return FieldKind::String;
  if constexpr (std::is_base_of_v<IMessage, T>) return FieldKind::Record;
  if constexpr (kIsList<T>) return FieldKind::List;
  if constexpr (kIsMap<T>) return FieldKind::Map;
  if constexpr (CustomCodec<T>) return FieldKind::Script;
}

// Throws if a key is repeated. In maps of scripts or variables, the last value replaces the others instead.
template <class Key, class Value>
void ResolveRepeatedKeys(std::vector<std::pair<Key, Value>>& entries) {
  // Sorts indexes instead of entries, so that the entries keep their order. The sort must be
  // stable: equal keys then stand in their original order, and the last value wins. Keys b, a, b
  // give the order 1, 0, 2; entry 0 takes the value of entry 2, which is then erased, leaving b,
  // a.
  std::vector<std::size_t> order(entries.size());
  std::iota(order.begin(), order.end(), 0);
  std::ranges::stable_sort(order, {}, [&](std::size_t index) -> const Key& { return entries[index].first; });

  std::vector<bool> repeated(entries.size());
  std::size_t first = 0;
  for (std::size_t i = 1; i < order.size(); ++i) {
    if (entries[order[i]].first != entries[order[first]].first) {
      first = i;
    } else if constexpr (CustomCodec<Value>) {
      entries[order[first]].second = std::move(entries[order[i]].second);
      repeated[order[i]] = true;
    } else {
      throw XDRException("A map has the same key twice");
    }
  }
  if constexpr (CustomCodec<Value>) {
    // The address of an entry gives its index, because each entry is tested in its original place,
    // before anything is moved over it.
    std::erase_if(entries, [&](const auto& entry) { return repeated[&entry - entries.data()]; });
  }
}

// Declared ahead because kFieldType and MakeFieldType need each other: the type of a list points
// to the kFieldType of its elements, which may be lists again.
template <class T>
constexpr FieldType MakeFieldType();
template <class T>
constexpr FieldType kFieldType = MakeFieldType<T>();

template <class T>
constexpr FieldType MakeFieldType() {
  FieldType type{KindOf<T>()};
  if constexpr (KindOf<T>() == FieldKind::Record) {
    type.Record = &T::kMessageType;
  } else if constexpr (kIsList<T>) {
    using Element = typename T::value_type;
    type.Element = &kFieldType<Element>;
    type.EntrySize = sizeof(Element);
    // Exposes the vector as raw bytes for code that doesn't know T. The pointer goes stale when
    // Resize reallocates, so fetch it afterwards.
    type.GetEntries = [](void* field) {
      T& list = *static_cast<T*>(field);
      return Entries{reinterpret_cast<char*>(list.data()), list.size()};
    };
    type.Resize = [](void* field, std::size_t count) { static_cast<T*>(field)->resize(count); };
  } else if constexpr (kIsMap<T>) {
    using Key = typename T::Entry::first_type;
    using Value = typename T::Entry::second_type;
    type.Key = &kFieldType<Key>;
    type.Element = &kFieldType<Value>;
    type.EntrySize = sizeof(typename T::Entry);
    // The offset of the second member in the pair: the size of the key, rounded up to the
    // alignment of the value. A 4-byte key before a value aligned to 8 gives (4 + 7) / 8 * 8 = 8.
    type.ElementOffset = (sizeof(Key) + alignof(Value) - 1) / alignof(Value) * alignof(Value);
    type.GetEntries = [](void* field) {
      auto& entries = static_cast<T*>(field)->Entries();
      return Entries{reinterpret_cast<char*>(entries.data()), entries.size()};
    };
    type.Resize = [](void* field, std::size_t count) { static_cast<T*>(field)->Entries().resize(count); };
    type.ResolveRepeatedKeys = [](void* field) { ResolveRepeatedKeys(static_cast<T*>(field)->Entries()); };
  } else if constexpr (CustomCodec<T>) {
    type.MinSize = T::kMinSize;
    type.Save = [](const void* field, Writer& writer) { static_cast<const T*>(field)->Save(writer); };
    type.Load = [](void* field, Reader& reader) { static_cast<T*>(field)->Load(reader); };
  }
  return type;
}

// Returns the name of T without its namespace, such as "Master_Item".
template <class T>
constexpr std::string_view ClassName() {
  // The text contains something like "T = talvora::XDR::Master_Item]". It is cut after "T = ", at
  // the first semicolon or bracket, and after the last colon. Without a colon, rfind returns npos,
  // and npos + 1 is 0, which keeps the whole name.
  std::string_view text = __PRETTY_FUNCTION__;
  text.remove_prefix(text.find("T = ") + 4);
  text = text.substr(0, text.find_first_of(";]"));
  return text.substr(text.rfind(':') + 1);
}

// A class instead of a lambda, so that messages with the same field types share the compiled code.
struct FieldCollector {
  FieldSlot* slots;

  template <class... F>
  std::size_t operator()(const F&... field) const {
    FieldSlot* next = slots;
    // The comma fold runs from left to right, so the slots follow the order in which Visit passes
    // the fields. The caller must provide a slot for each field, and can learn the number from a
    // call with null.
    if (next) ((*next++ = {&kFieldType<F>, const_cast<void*>(static_cast<const void*>(&field))}), ...);
    return sizeof...(F);
  }
};

template <class T>
struct Functions {
  // Avoids make_unique, which takes a third longer to compile for hundreds of classes.
  static std::unique_ptr<IMessage> Create() { return std::unique_ptr<IMessage>(new T); }

  static const Layout& GetLayout() {
    static const Layout layout(T::kMessageType);
    return layout;
  }
  static std::size_t CollectFields(const IMessage& message, FieldSlot* slots) {
    return static_cast<const T&>(message).Visit(FieldCollector{slots});
  }
};

template <class T>
constexpr MessageType MakeMessageType() {
  MessageType type{T::nMsgID};
  type.ClassName = type.Name = ClassName<T>();
  if constexpr (requires { T::kName; }) type.Name = T::kName;
  if constexpr (requires { typename T::Response; }) type.Response = &T::Response::kMessageType;
  type.Create = Functions<T>::Create;
  type.GetLayout = Functions<T>::GetLayout;
  type.FieldNames = T::FieldNames();
  type.Fields = Functions<T>::CollectFields;
  return type;
}

}  // namespace talvora::XDR::detail

namespace talvora::XDR {

// constinit makes the compiler reject an initializer that isn't constant, so each kMessageType is
// ready before any dynamic initialization, whatever the order of the source files.
template <class Derived, std::int32_t Identifier>
constinit const MessageType Message<Derived, Identifier>::kMessageType = detail::MakeMessageType<Derived>();

// Defines the MessageType of each class, and returns them for the registry.
template <class... T>
MessageTypes Register() {
  // Static, because the returned span only points to this array and must outlive the call.
  static constexpr const MessageType* types[] = {&T::kMessageType...};
  return types;
}

}  // namespace talvora::XDR

// Turns the field list of a message into its MessageType. Costly to compile: only the sources in messages/ include it.
#pragma once

#include <algorithm>
#include <numeric>
#include <type_traits>
#include <utility>

#include "client/protocol/Fields.hpp"
#include "client/protocol/Map.hpp"
#include "client/protocol/Message.hpp"
#include "client/protocol/Registry.hpp"
#include "client/protocol/Serializer.hpp"

namespace talvora::XDR::detail {

template <class T>
concept RecordField = std::is_base_of_v<IMessage, T>;
// A type that encodes itself is recognized by its member kSmallest, the fewest bytes that its Save
// writes. It also needs Save and Load, which MeasureExtra and Get call.
template <class T>
concept CustomField = requires {
  T::kSmallest;
};

template <class T>
constexpr bool kIsVector = false;
template <class E>
constexpr bool kIsVector<std::vector<E>> = true;
template <class T>
constexpr bool kIsMap = false;
template <class K, class V>
constexpr bool kIsMap<Map<K, V>> = true;

template <class... T>
struct TypeList {};
struct ToTypeList {
  template <class... T>
  TypeList<T...> operator()(const T&...) const;
};
template <RecordField T>
using FieldTypesOf = decltype(std::declval<const T&>().Visit(ToTypeList{}));

// The fewest bytes that a value takes: with empty texts, lists and maps.
template <class T>
constexpr std::size_t Smallest();
// The leading 0 gives a record without fields the size 0. A record of an int32, a string and an
// int64 gives 4 + 4 + 8 = 16.
template <class... T>
constexpr std::size_t SmallestSum(TypeList<T...>) {
  return (std::size_t{0} + ... + Smallest<T>());
}
template <class T>
constexpr std::size_t Smallest() {
  if constexpr (Number<T>) {
    return sizeof(T);
  } else if constexpr (CustomField<T>) {
    return T::kSmallest;
  } else if constexpr (RecordField<T>) {
    return SmallestSum(FieldTypesOf<T>{});
  } else {
    // Texts, lists and maps start with a four-byte count, which is all they take when empty.
    return sizeof(std::int32_t);
  }
}

// Whether all values take equally many bytes.
template <class T>
constexpr bool IsFixed();
template <class... T>
constexpr bool AreFixed(TypeList<T...>) {
  return (true && ... && IsFixed<T>());
}
template <class T>
constexpr bool IsFixed() {
  if constexpr (RecordField<T>) {
    return AreFixed(FieldTypesOf<T>{});
  } else {
    // Lists and maps aren't fixed, even with elements of fixed size, because their count varies.
    return Number<T>;
  }
}

// Saving measures first and then writes through a plain pointer into exactly that much room. Fields that encode
// themselves do so while they are measured; the writing takes their bytes from here, in the same order.
struct CustomBytes {
  std::vector<std::vector<std::uint8_t>> pieces;
  std::size_t next = 0;
};

// Bytes beyond Smallest.
template <class T>
std::size_t MeasureExtra(const T& value, CustomBytes& custom) {
  if constexpr (IsFixed<T>()) {
    return 0;
  } else if constexpr (std::is_same_v<T, std::string>) {
    return value.size();
  } else if constexpr (RecordField<T>) {
    return value.Visit([&](const auto&... field) { return (std::size_t{0} + ... + MeasureExtra(field, custom)); });
  } else if constexpr (kIsVector<T>) {
    using Element = typename T::value_type;
    // Three strings of 2, 0 and 5 characters add 3 * 4 = 12 bytes here for their lengths, and 7 in
    // the loop. The list's own count is already in Smallest.
    std::size_t extra = value.size() * Smallest<Element>();
    if constexpr (!IsFixed<Element>()) {
      for (const Element& element : value) extra += MeasureExtra(element, custom);
    }
    return extra;
  } else if constexpr (kIsMap<T>) {
    std::size_t extra = 0;
    for (const auto& [key, element] : value) {
      extra += Smallest<std::remove_cvref_t<decltype(key)>>() + MeasureExtra(key, custom);
      extra += Smallest<std::remove_cvref_t<decltype(element)>>() + MeasureExtra(element, custom);
    }
    return extra;
  } else {
    Writer writer;
    value.Save(writer);
    custom.pieces.push_back(writer.Take());
    return custom.pieces.back().size() - Smallest<T>();
  }
}

// Returns the position after the value. Doesn't check for room: MeasureExtra must have run on the
// same unchanged value with the same `custom`, or the bytes won't match the space.
template <class T>
std::uint8_t* Put(std::uint8_t* out, const T& value, CustomBytes& custom) {
  if constexpr (Number<T>) {
    return StoreNumber(out, value);
  } else if constexpr (std::is_same_v<T, std::string>) {
    out = StoreNumber(out, static_cast<std::int32_t>(value.size()));
    std::memcpy(out, value.data(), value.size());
    return out + value.size();
  } else if constexpr (RecordField<T>) {
    // The comma operator runs the calls from left to right, and each starts where the previous one
    // ended. That makes the order in XDR_FIELDS the wire order.
    value.Visit([&](const auto&... field) { ((out = Put(out, field, custom)), ...); });
    return out;
  } else if constexpr (kIsVector<T>) {
    out = StoreNumber(out, static_cast<std::int32_t>(value.size()));
    for (const auto& element : value) out = Put(out, element, custom);
    return out;
  } else if constexpr (kIsMap<T>) {
    out = StoreNumber(out, static_cast<std::int32_t>(value.size()));
    // The inner call is an argument of the outer one, so the key is written before the value.
    for (const auto& [key, element] : value) out = Put(Put(out, key, custom), element, custom);
    return out;
  } else {
    return std::ranges::copy(custom.pieces[custom.next++], out).out;
  }
}

// Loading sets aside the smallest size of the whole message at its start, of list elements when their count is read.
// What has been set aside is read without further checks; whatever goes beyond it is taken from the spare bytes.
struct Input {
  const std::uint8_t* at;
  std::size_t spare;

  void Take(std::size_t bytes) {
    if (bytes > spare) throw XDRException("The input ends early");
    spare -= bytes;
  }
  std::size_t TakeCount(std::size_t smallest) {
    // Needs no check: the four bytes of the count belong to the smallest size of the text, list or
    // map, which has been taken already.
    const auto count = FetchNumber<std::int32_t>(at);
    at += sizeof count;
    // Zero and negative counts read as empty.
    if (count < 1) return 0;
    // The division can't overflow, as count * smallest could. With 20 spare bytes and a smallest
    // size of 8, the limit is 2, so a count of 3 throws before anything is allocated.
    if (static_cast<std::size_t>(count) > spare / smallest) throw XDRException("More announced than follows");
    spare -= count * smallest;
    return count;
  }
};

// A repeated key fails the load, except among fields that encode themselves: there the later value takes the place
// of the earlier one.
template <class Key, class Value>
void SettleRepeatedKeys(std::vector<std::pair<Key, Value>>& entries) {
  // Sorts indexes instead of entries, so that the entries stay in wire order. The sort is stable,
  // so the earliest of several entries with equal keys comes first in `order`.
  std::vector<std::size_t> order(entries.size());
  std::iota(order.begin(), order.end(), 0);
  std::ranges::stable_sort(order, {}, [&](std::size_t index) -> const Key& { return entries[index].first; });

  std::vector<bool> repeated(entries.size());
  std::size_t first = 0;
  for (std::size_t i = 1; i < order.size(); ++i) {
    if (entries[order[i]].first != entries[order[first]].first) {
      first = i;
    } else if constexpr (CustomField<Value>) {
      // The earliest entry keeps its place and takes each later value in turn, so the last one
      // wins. For the keys 5, 2, 5, `order` is 1, 0, 2: entry 0 gets the value of entry 2, and
      // entry 2 is marked.
      entries[order[first]].second = std::move(entries[order[i]].second);
      repeated[order[i]] = true;
    } else {
      throw XDRException("A map has the same key twice");
    }
  }
  if constexpr (CustomField<Value>) {
    std::erase_if(entries, [&](const auto& entry) { return repeated[&entry - entries.data()]; });
  }
}

template <class T>
void Get(Input& in, T& value) {
  if constexpr (Number<T>) {
    value = FetchNumber<T>(in.at);
    in.at += sizeof(T);
  } else if constexpr (std::is_same_v<T, std::string>) {
    const std::size_t size = in.TakeCount(1);
    value.assign(reinterpret_cast<const char*>(in.at), size);
    in.at += size;
  } else if constexpr (RecordField<T>) {
    value.Visit([&](auto&... field) { (Get(in, field), ...); });
  } else if constexpr (kIsVector<T>) {
    const std::size_t count = in.TakeCount(Smallest<typename T::value_type>());
    value.clear();
    // After the clear, this creates every element anew, so nothing from the old list remains.
    value.resize(count);
    for (auto& element : value) Get(in, element);
  } else if constexpr (kIsMap<T>) {
    using Entry = typename T::Entry;
    const std::size_t count =
        in.TakeCount(Smallest<typename Entry::first_type>() + Smallest<typename Entry::second_type>());
    value.clear();
    // Fills the vector directly, because operator[] would merge repeated keys before
    // SettleRepeatedKeys could find them.
    value.Entries().resize(count);
    for (auto& [key, element] : value) {
      Get(in, key);
      Get(in, element);
    }
    SettleRepeatedKeys(value.Entries());
  } else {
    // The field's smallest size was taken earlier, so it is added to the spare bytes to form what
    // Load may read. Bytes set aside for later fields aren't included.
    Reader reader({in.at, in.spare + Smallest<T>()});
    value.Load(reader);
    // If the field used fewer bytes than its smallest size, this wraps to a huge number and Take
    // throws.
    in.Take(reader.Rest().data() - in.at - Smallest<T>());
    in.at = reader.Rest().data();
  }
}

// Enums count as their underlying type. The other cases need an exact match. A type without a
// case, such as std::uint32_t, reaches the end without a value, which isn't allowed in a constant,
// so its field type doesn't compile.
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
  if constexpr (RecordField<T>) return FieldKind::Record;
  if constexpr (kIsVector<T>) return FieldKind::List;
  if constexpr (kIsMap<T>) return FieldKind::Map;
  if constexpr (CustomField<T>) return FieldKind::Script;
}

template <class T>
constexpr FieldType MakeFieldType();
// One constant for each type, so that field types can point to each other: a list of lists leads
// from List to List to the inner element's type.
template <class T>
constexpr FieldType kFieldType = MakeFieldType<T>();

template <class T>
constexpr FieldType MakeFieldType() {
  FieldType type{KindOf<T>()};
  if constexpr (RecordField<T>) {
    type.Record = &T::kMessageType;
  } else if constexpr (kIsVector<T>) {
    type.Element = &kFieldType<typename T::value_type>;
    type.Size = [](const void* field) { return static_cast<const T*>(field)->size(); };
    type.ElementAt = [](void* field, std::size_t index) -> void* { return &(*static_cast<T*>(field))[index]; };
    type.Append = [](void* field) { static_cast<T*>(field)->emplace_back(); };
  } else if constexpr (kIsMap<T>) {
    type.Element = &kFieldType<typename T::Entry::second_type>;
    type.Key = &kFieldType<typename T::Entry::first_type>;
    type.Size = [](const void* field) { return static_cast<const T*>(field)->size(); };
    type.ElementAt = [](void* field, std::size_t index) -> void* {
      return &static_cast<T*>(field)->Entries()[index].second;
    };
    type.KeyAt = [](void* field, std::size_t index) -> void* {
      return &static_cast<T*>(field)->Entries()[index].first;
    };
    type.Append = [](void* field) { static_cast<T*>(field)->Entries().emplace_back(); };
  }
  return type;
}

template <class T>
struct Codec {
  // Doesn't check the class. The functions below are stored in the MessageType of T, so they must
  // be called only with messages of that type.
  static const T& Cast(const IMessage& message) { return static_cast<const T&>(message); }

  static std::unique_ptr<IMessage> Create() { return std::make_unique<T>(); }
  // Uses the copy constructor, so members that aren't in XDR_FIELDS are copied as well.
  static std::unique_ptr<IMessage> Clone(const IMessage& message) { return std::make_unique<T>(Cast(message)); }

  static std::size_t Length(const IMessage& message) {
    CustomBytes custom;
    return Smallest<T>() + MeasureExtra(Cast(message), custom);
  }

  static void Save(const IMessage& message, Writer& writer) {
    CustomBytes custom;
    const std::size_t length = Smallest<T>() + MeasureExtra(Cast(message), custom);
    Put(writer.Extend(length), Cast(message), custom);
  }

  static void Load(IMessage& message, Reader& reader) {
    const auto rest = reader.Rest();
    Input in{rest.data(), rest.size()};
    in.Take(Smallest<T>());
    Get(in, static_cast<T&>(message));
    reader.ReadBytes(in.at - rest.data());
  }

  // The caller must provide room in `slots` for as many entries as T has fields. They are filled
  // in wire order.
  static void Fields(const IMessage& message, FieldSlot* slots) {
    Cast(message).Visit([&]<class... F>(const F&... field) {
      ((*slots++ = {&kFieldType<F>, const_cast<void*>(static_cast<const void*>(&field))}), ...);
    });
  }
};

/// "Master_Item" out of the compiler's own text for a function of talvora::Master_Item.
template <class T>
constexpr std::string_view ClassName() {
  std::string_view text = __PRETTY_FUNCTION__;
  text.remove_prefix(text.find("T = ") + 4);
  text = text.substr(0, text.find_first_of(";]"));
  // If the name has no namespace, rfind returns npos, and adding 1 gives 0, which keeps the whole
  // text.
  return text.substr(text.rfind(':') + 1);
}

template <class... T>
constexpr std::size_t CountOf(TypeList<T...>) {
  return sizeof...(T);
}

template <class T>
constexpr MessageType MakeMessageType() {
  // The values follow the order of MessageType's members. The class name serves as Name, and null
  // as Response, unless T declares its own.
  MessageType type{T::nMsgID,       ClassName<T>(),   ClassName<T>(), nullptr,        Codec<T>::Create,
                   Codec<T>::Clone, Codec<T>::Length, Codec<T>::Save, Codec<T>::Load, CountOf(FieldTypesOf<T>{}),
                   T::FieldNames(), Codec<T>::Fields};
  if constexpr (requires { T::kName; }) type.Name = T::kName;
  if constexpr (requires { typename T::Response; }) type.Response = &T::Response::kMessageType;
  return type;
}

}  // namespace talvora::XDR::detail

namespace talvora::XDR {

// constinit guarantees that the value exists before any dynamic initialization runs, so code that
// registers or looks up types at startup doesn't depend on the order of source files.
template <class Derived, std::int32_t Identifier>
constinit const MessageType Message<Derived, Identifier>::kMessageType = detail::MakeMessageType<Derived>();

/// Defines the codecs of these classes here, and lists them for the registry.
template <class... T>
MessageTypes Register() {
  // Taking the addresses instantiates each kMessageType and, with it, the codec functions of the
  // class.
  static constexpr const MessageType* types[] = {&T::kMessageType...};
  return types;
}

}  // namespace talvora::XDR

#include <algorithm>

#include "peers/cloud/library/core/Service.hpp"

namespace localcloud {

namespace {

// Converts keys and elements for C functions. Objects are passed as pointers, strings as char pointers, and numbers by
// value.
template <class T>
struct Element {
  using In = const T*;
  using Out = const T*;
  static T Read(In in) { return At(in); }
  static Out View(const T& stored) { return &stored; }
  static Out Copy(const T& stored) { return New<T>(stored); }
};

template <>
struct Element<std::string> {
  using In = Chars;
  using Out = char*;
  static std::string Read(In in) { return Text(in); }
  static Out View(const std::string& stored) { return NewText(stored); }
  static Out Copy(const std::string& stored) { return NewText(stored); }
};

template <std::integral T>
struct Element<T> {
  using In = T;
  using Out = T;
  static T Read(In in) { return in; }
  static Out View(T stored) { return stored; }
  static Out Copy(T stored) { return stored; }
};

Int RequireCount(Int count) {
  if (count < 0) throw Refusal(Refusal::ArgumentOutOfRange, "A count can't be negative.", "count");
  return count;
}

// Returns an iterator to `index`. Throws if the list has fewer than `count` elements from that index on.
template <class List>
auto Range(List* list, Int index, std::int64_t count) {
  if (index < 0 || count < 0 || index + count > std::ssize(At(list))) {
    throw Refusal(Refusal::ArgumentOutOfRange, "The index is out of range.", "index");
  }
  return list->begin() + index;
}

// Takes `others` by value, because the caller may insert a list into itself.
template <class List>
void InsertAll(List* list, Int index, List others) {
  list->insert(Range(list, index, 0), others.begin(), others.end());
}

template <class List>
void Overwrite(List* list, Int index, List others) {
  std::copy(others.begin(), others.end(), Range(list, index, std::ssize(others)));
}

template <class List>
Int FirstIndex(const List& list, const typename List::value_type& value) {
  const auto found = std::find(list.begin(), list.end(), value);
  return found == list.end() ? -1 : found - list.begin();
}

template <class List>
Int LastIndex(const List& list, const typename List::value_type& value) {
  return list.rend() - std::find(list.rbegin(), list.rend(), value) - 1;
}

template <class List>
bool RemoveFirst(List& list, const typename List::value_type& value) {
  const Int index = FirstIndex(list, value);
  if (index >= 0) list.erase(list.begin() + index);
  return index >= 0;
}

template <class Map>
const auto& FindOrThrow(const Map& map, const typename Map::key_type& key) {
  if (const auto* value = Lookup(map, key)) return *value;
  throw Refusal(Refusal::ArgumentOutOfRange, "The map doesn't contain the key.", "key");
}

template <class Map>
void AddNew(Map& map, typename Map::key_type key, typename Map::mapped_type value) {
  if (!map.emplace(key, std::move(value)).second)
    throw Refusal(Refusal::Argument, "The map already contains the key.", "key");
}

}  // namespace

// clang-format off
#define MAP_ENTRIES(X, KeyType, ValueType) namespace X {                                                               \
  using Map = std::map<KeyType, ValueType>;                                                                            \
  using Walk = Map::iterator;                                                                                          \
  using K = Element<KeyType>;                                                                                          \
  using V = Element<ValueType>;                                                                                        \
  ENTRY(Map*, new_##X##_0, (), New<Map>())                                                                             \
  COPIER(new_##X##_1, Map)                                                                                             \
  DELETER(delete_##X)                                                                                                  \
  GETTER(std::uint32_t, X##_size, Map, size())                                                                         \
  GETTER(Bool, X##_empty, Map, empty())                                                                                \
  ENTRY(void, X##_Clear, (Map* self), At(self).clear())                                                                \
  ENTRY(V::Out, X##_getitem, (Map* self, K::In key), V::View(FindOrThrow(At(self), K::Read(key))))                     \
  ENTRY(void, X##_setitem, (Map* self, K::In key, V::In value), At(self)[K::Read(key)] = V::Read(value))               \
  ENTRY(Bool, X##_ContainsKey, (Map* self, K::In key), At(self).contains(K::Read(key)))                                \
  ENTRY(void, X##_Add, (Map* self, K::In key, V::In value), AddNew(At(self), K::Read(key), V::Read(value)))            \
  ENTRY(Bool, X##_Remove, (Map* self, K::In key), At(self).erase(K::Read(key)))                                        \
  ENTRY(Walk*, X##_create_iterator_begin, (Map* self), NewCopy(At(self).begin()))                                      \
  ENTRY(K::Out, X##_get_next_key, (Map*, Walk* walk), K::View(At(walk)++->first))                                      \
  ENTRY(void, X##_destroy_iterator, (Map*, Walk* walk), Delete(walk))                                                  \
}

#define LIST_ENTRIES(X, Type) namespace X {                                                                            \
  using List = std::vector<Type>;                                                                                      \
  using E = Element<Type>;                                                                                             \
  List WithRoom(Int capacity) { List list; list.reserve(RequireCount(capacity)); return list; }                        \
  ENTRY(List*, new_##X##_0, (), New<List>())                                                                           \
  COPIER(new_##X##_1, List)                                                                                            \
  ENTRY(List*, new_##X##_2, (Int capacity), NewCopy(WithRoom(capacity)))                                               \
  DELETER(delete_##X)                                                                                                  \
  GETTER(std::uint32_t, X##_size, List, size())                                                                        \
  GETTER(std::uint32_t, X##_capacity, List, capacity())                                                                \
  ENTRY(void, X##_reserve, (List* self, std::uint32_t count), At(self).reserve(count))                                 \
  ENTRY(void, X##_Clear, (List* self), At(self).clear())                                                               \
  ENTRY(void, X##_Add, (List* self, E::In value), At(self).push_back(E::Read(value)))                                  \
  ENTRY(E::Out, X##_getitem, (List* self, Int at), E::View(*Range(self, at, 1)))                                       \
  ENTRY(E::Out, X##_getitemcopy, (List* self, Int at), E::Copy(*Range(self, at, 1)))                                   \
  ENTRY(void, X##_setitem, (List* self, Int at, E::In value), *Range(self, at, 1) = E::Read(value))                    \
  ENTRY(void, X##_Insert, (List* self, Int at, E::In value), InsertAll(self, at, List{E::Read(value)}))                \
  ENTRY(void, X##_RemoveAt, (List* self, Int at), At(self).erase(Range(self, at, 1)))                                  \
  ENTRY(void, X##_AddRange, (List* self, List* others), InsertAll(self, At(self).size(), At(others)))                  \
  ENTRY(void, X##_InsertRange, (List* self, Int at, List* others), InsertAll(self, at, At(others)))                    \
  ENTRY(void, X##_SetRange, (List* self, Int at, List* others), Overwrite(self, at, At(others)))                       \
  ENTRY(List*, X##_GetRange, (List* self, Int at, Int n), New<List>(Range(self, at, n), Range(self, at, n) + n))       \
  ENTRY(void, X##_RemoveRange, (List* self, Int at, Int n), At(self).erase(Range(self, at, n), Range(self, at, n) + n))\
  ENTRY(void, X##_Reverse_0, (List* self), std::reverse(At(self).begin(), At(self).end()))                             \
  ENTRY(void, X##_Reverse_1, (List* self, Int at, Int n), std::reverse(Range(self, at, n), Range(self, at, n) + n))    \
  ENTRY(List*, X##_Repeat, (E::In value, Int count), New<List>(std::size_t(RequireCount(count)), E::Read(value)))      \
}

#define SEARCH_ENTRIES(X) namespace X {                                                                                \
  ENTRY(Bool, X##_Contains, (List* self, E::In value), FirstIndex(At(self), E::Read(value)) >= 0)                      \
  ENTRY(Int, X##_IndexOf, (List* self, E::In value), FirstIndex(At(self), E::Read(value)))                             \
  ENTRY(Int, X##_LastIndexOf, (List* self, E::In value), LastIndex(At(self), E::Read(value)))                          \
  ENTRY(Bool, X##_Remove, (List* self, E::In value), RemoveFirst(At(self), E::Read(value)))                            \
}

namespace containers {

MAP_ENTRIES(StringDict, std::string, std::string)
MAP_ENTRIES(VariantDict, std::string, Variant)
MAP_ENTRIES(AssetsInfoDict, std::string, AssetInfo)
MAP_ENTRIES(OtherPlayerDict, std::string, OtherPlayer)
MAP_ENTRIES(MessagingActorPermissionsDict, std::string, Int)
MAP_ENTRIES(EventTokensDict, Int, std::string)
MAP_ENTRIES(NetworkProviderDict, Int, std::string)

LIST_ENTRIES(StringList, std::string)
LIST_ENTRIES(ByteList, std::uint8_t)
LIST_ENTRIES(FlowParticipants, Participant)
LIST_ENTRIES(LeaderboardScores, Score)
LIST_ENTRIES(LeaderboardResults, RankedScore)
LIST_ENTRIES(Messages, Message)
LIST_ENTRIES(MessagingFetchRequests, FetchRequest)
LIST_ENTRIES(MessagingFetchResponses, FetchResponse)
LIST_ENTRIES(WalletVouchers, Voucher)
LIST_ENTRIES(CatalogProducts, Product)
SEARCH_ENTRIES(StringList)
SEARCH_ENTRIES(ByteList)

}  // namespace containers

ENTRY(Variant*, new_Variant_0, (), New<Variant>())
ENTRY(Variant*, new_Variant_1, (Chars value), NewCopy(Variant{.type = Variant::String, .text = Text(value)}))
ENTRY(Variant*, new_Variant_2, (Bool value), NewCopy(Variant{.type = Variant::Boolean, .integer = value != 0}))
ENTRY(Variant*, new_Variant_3, (Int value), NewCopy(Variant{.type = Variant::Integer, .integer = value}))
ENTRY(Variant*, new_Variant_4, (std::int64_t value), NewCopy(Variant{.type = Variant::Integer, .integer = value}))
ENTRY(Variant*, new_Variant_5, (double value), NewCopy(Variant{.type = Variant::Double, .real = value}))
COPIER(new_Variant_6, Variant)
DELETER(delete_Variant)
GETTER(Int, Variant_GetVariantType, Variant, type)
// These return an empty string or zero if the variant has another type. Integers can be read as booleans, and vice
// versa.
TEXT_GETTER(Variant_StringValue, Variant, text)
GETTER(std::int64_t, Variant_IntValue, Variant, integer)
GETTER(double, Variant_DoubleValue, Variant, real)
GETTER(Bool, Variant_BoolValue, Variant, integer != 0)
// clang-format on

}  // namespace localcloud

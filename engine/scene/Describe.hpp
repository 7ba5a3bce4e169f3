#pragma once

#include "engine/scene/TypeTable.hpp"

namespace talvora::detail {

// Naming it is enough: it is initialised before the program begins, once however many sources name it.
template <class T>
inline const TypeData& registered = TypeTable::add<T>();

}  // namespace talvora::detail

// The last line of a component's class. It makes the type known to templates, along with the members it names, which
// may be private. Some source has to include the header: normally the component's own.
//   DESCRIBE(FIELDS(TextGold, ButtonBuy, Seconds), OPERATIONS(OnClickBuy))
// It takes up to four of these, or none:
//   INHERITS(Base)          all that the base describes
//   FIELDS(...)             what a template sets; references among them must be set
//   OPTIONAL_FIELDS(...)    references that a template may leave out
//   OPERATIONS(...)         what buttons, messages and animation events may call, with one argument or none
#define DESCRIBE(...) TALVORA_DESCRIBE(__VA_ARGS__, , , , )

// For a component with a Describe written by hand: a line of its source.
#define REGISTER_COMPONENT(Type) \
  [[maybe_unused]] static const ::talvora::TypeData& registered##Type = ::talvora::TypeTable::add<Type>()

// clang-format off
#define TALVORA_DESCRIBE(a, b, c, d, ...)                                                                   \
 public:                                                                                                    \
  template <class Self>                                                                                     \
  static void Describe([[maybe_unused]] ::talvora::TypeInfo<Self>& described) {                             \
    TALVORA_CLAUSE_##a TALVORA_CLAUSE_##b TALVORA_CLAUSE_##c TALVORA_CLAUSE_##d                             \
  }                                                                                                         \
  const ::talvora::TypeData& registeredType() { return ::talvora::detail::registered<std::remove_pointer_t<decltype(this)>>; }

#define TALVORA_CLAUSE_
#define TALVORA_CLAUSE_INHERITS(Base) described.template inherits<Base>();
#define TALVORA_CLAUSE_FIELDS(...) TALVORA_EACH(TALVORA_FIELD, __VA_ARGS__)
#define TALVORA_CLAUSE_OPTIONAL_FIELDS(...) TALVORA_EACH(TALVORA_OPTIONAL_FIELD, __VA_ARGS__)
#define TALVORA_CLAUSE_OPERATIONS(...) TALVORA_EACH(TALVORA_OPERATION, __VA_ARGS__)
#define TALVORA_FIELD(name) described.field(#name, &Self::name, true);
#define TALVORA_OPTIONAL_FIELD(name) described.field(#name, &Self::name);
#define TALVORA_OPERATION(name) described.operation(#name, &Self::name);

// Applies a macro to each of some eighty arguments at most: every rescan takes one more.
#define TALVORA_EACH(macro, ...) __VA_OPT__(TALVORA_RESCAN_64(TALVORA_EACH_STEP(macro, __VA_ARGS__)))
#define TALVORA_EACH_STEP(macro, first, ...) macro(first) __VA_OPT__(TALVORA_EACH_AGAIN TALVORA_BRACKETS(macro, __VA_ARGS__))
#define TALVORA_EACH_AGAIN() TALVORA_EACH_STEP
#define TALVORA_BRACKETS ()
#define TALVORA_RESCAN_64(...) TALVORA_RESCAN_16(TALVORA_RESCAN_16(TALVORA_RESCAN_16(TALVORA_RESCAN_16(__VA_ARGS__))))
#define TALVORA_RESCAN_16(...) TALVORA_RESCAN_4(TALVORA_RESCAN_4(TALVORA_RESCAN_4(TALVORA_RESCAN_4(__VA_ARGS__))))
#define TALVORA_RESCAN_4(...) TALVORA_RESCAN(TALVORA_RESCAN(TALVORA_RESCAN(TALVORA_RESCAN(__VA_ARGS__))))
#define TALVORA_RESCAN(...) __VA_ARGS__
// clang-format on

#pragma once

#include "engine/scene/TypeTable.hpp"

namespace talvora::detail {

// Registers a component type before main() runs, if any code refers to this variable.
template <class T>
inline const TypeData& registered = TypeTable::add<T>();

}  // namespace talvora::detail

// Write this as the last line of a component's class. Makes the type and the listed members available to templates,
// even if the members are private. At least one source file must include the header.
//   DESCRIBE(FIELDS(TextGold, ButtonBuy, Seconds), OPERATIONS(OnClickBuy))
// Accepts up to four of these:
//   INHERITS(Base)          everything that the base class describes
//   FIELDS(...)             fields that templates set; references must be set
//   OPTIONAL_FIELDS(...)    references that a template may leave out
//   OPERATIONS(...)         functions that buttons, messages and animation events can call, with at most one argument
#define DESCRIBE(...) TALVORA_DESCRIBE(__VA_ARGS__, , , , )

// Registers a component that has its own Describe function. Use it in the component's source file.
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

// Applies a macro to each argument. Supports about 80 arguments, because each needs another scan by the preprocessor.
#define TALVORA_EACH(macro, ...) __VA_OPT__(TALVORA_RESCAN_64(TALVORA_EACH_STEP(macro, __VA_ARGS__)))
#define TALVORA_EACH_STEP(macro, first, ...) macro(first) __VA_OPT__(TALVORA_EACH_AGAIN TALVORA_BRACKETS(macro, __VA_ARGS__))
#define TALVORA_EACH_AGAIN() TALVORA_EACH_STEP
#define TALVORA_BRACKETS ()
#define TALVORA_RESCAN_64(...) TALVORA_RESCAN_16(TALVORA_RESCAN_16(TALVORA_RESCAN_16(TALVORA_RESCAN_16(__VA_ARGS__))))
#define TALVORA_RESCAN_16(...) TALVORA_RESCAN_4(TALVORA_RESCAN_4(TALVORA_RESCAN_4(TALVORA_RESCAN_4(__VA_ARGS__))))
#define TALVORA_RESCAN_4(...) TALVORA_RESCAN(TALVORA_RESCAN(TALVORA_RESCAN(TALVORA_RESCAN(__VA_ARGS__))))
#define TALVORA_RESCAN(...) __VA_ARGS__
// clang-format on

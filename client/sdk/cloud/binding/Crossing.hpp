#pragma once

#include <cstdint>
#include <type_traits>
#include <utility>

#include "client/sdk/cloud/binding/Text.hpp"

namespace talvora::Zumbra {

using Handle = void*;  // a native object; null for none

// Stands for handlers of ours while the library has to call them. No value is given out twice.
enum class Context : std::uintptr_t { None };

// How a type crosses the border to the library:
//   Raw      what it is on the other side;
//   Pass     makes an argument, which lives until the entry has returned;
//   Take     turns an entry's result into a Result, and takes over what the library handed out;
//   Receive  reads a callback's argument, which stays the library's.
// Numbers and addresses cross as they are.
template <class T>
struct Crossing {
  static_assert(std::is_scalar_v<T>, "the library doesn't know this type");
  using Raw = T;
  using Result = T;
  static Raw Pass(T value) { return value; }
  static T Take(Raw raw) { return raw; }
  static T Receive(Raw raw) { return raw; }
};

template <>
struct Crossing<void> {
  using Raw = void;
  using Result = void;
};

template <class T, class Number>
struct CrossingAsNumber {
  using Raw = Number;
  using Result = T;
  static Raw Pass(T value) { return static_cast<Raw>(value); }
  static T Take(Raw raw) { return static_cast<T>(raw); }
  static T Receive(Raw raw) { return Take(raw); }
};

template <>
struct Crossing<bool> : CrossingAsNumber<bool, std::int32_t> {};

template <class T>
  requires std::is_enum_v<T>
struct Crossing<T> : CrossingAsNumber<T, std::underlying_type_t<T>> {};

Text TextOf(const char* borrowed);
Text TakeText(const char* allocated);    // frees it
char* AllocateText(const char* source);  // on the C heap; null for null

template <>
struct Crossing<Text> {
  using Raw = const char*;
  using Result = Text;
  static Raw Pass(const Text& text) { return text ? text->c_str() : nullptr; }
  static Text Take(Raw raw) { return TakeText(raw); }
  static Text Receive(Raw raw) { return TextOf(raw); }
};

// An argument through which the entry answers with a text.
struct TextOut {
  Text& target;
};

template <>
struct Crossing<TextOut> {
  using Raw = char**;
  struct Slot {
    Text& target;
    char* text = nullptr;
    ~Slot() { target = TakeText(text); }
    explicit operator Raw() { return &text; }
  };
  static Slot Pass(TextOut out) { return {out.target}; }
};

}  // namespace talvora::Zumbra

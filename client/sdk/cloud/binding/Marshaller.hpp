#pragma once

#include <cstdint>
#include <type_traits>
#include <utility>

#include "client/sdk/cloud/binding/Text.hpp"

namespace talvora::Zumbra {

using Handle = void*;  // a native object, or null

// Identifies a call's handlers when the library calls back. Values are never reused.
enum class Context : std::uintptr_t { None };

// Converts values of one type between C++ and the library's C functions:
//   Raw            the type in C
//   ToNative       converts an argument; the result must live until the function returns
//   TakeOwnership  converts a return value, and takes ownership of its memory
//   FromNative     converts a callback's argument, whose memory belongs to the library
// Numbers, enumerations and pointers are passed by value.
template <class T>
struct Marshaller {
  static_assert(std::is_scalar_v<T>, "the library doesn't know this type");
  using Raw = T;
  using Result = T;
  static Raw ToNative(T value) { return value; }
  static T TakeOwnership(Raw raw) { return raw; }
  static T FromNative(Raw raw) { return raw; }
};

template <>
struct Marshaller<void> {
  using Raw = void;
  using Result = void;
};

template <class T, class Number>
struct NumberMarshaller {
  using Raw = Number;
  using Result = T;
  static Raw ToNative(T value) { return static_cast<Raw>(value); }
  static T TakeOwnership(Raw raw) { return static_cast<T>(raw); }
  static T FromNative(Raw raw) { return TakeOwnership(raw); }
};

template <>
struct Marshaller<bool> : NumberMarshaller<bool, std::int32_t> {};

template <class T>
  requires std::is_enum_v<T>
struct Marshaller<T> : NumberMarshaller<T, std::underlying_type_t<T>> {};

Text ToText(const char* borrowed);
Text ToTextAndFree(const char* allocated);
char* AllocateText(const char* source);  // allocates with malloc; returns null for null

template <>
struct Marshaller<Text> {
  using Raw = const char*;
  using Result = Text;
  static Raw ToNative(const Text& text) { return text ? text->c_str() : nullptr; }
  static Text TakeOwnership(Raw raw) { return ToTextAndFree(raw); }
  static Text FromNative(Raw raw) { return ToText(raw); }
};

// An output parameter. The library function stores a string in `target`.
struct TextOut {
  Text& target;
};

template <>
struct Marshaller<TextOut> {
  using Raw = char**;
  struct Slot {
    Text& target;
    char* text = nullptr;
    ~Slot() { target = ToTextAndFree(text); }
    explicit operator Raw() { return &text; }
  };
  static Slot ToNative(TextOut out) { return {out.target}; }
};

}  // namespace talvora::Zumbra

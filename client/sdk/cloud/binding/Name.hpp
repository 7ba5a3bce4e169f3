#pragma once

#include <cstddef>

namespace talvora::Zumbra {

// The name of a library function or a native class. Can be used as a template argument, and joined with + at compile
// time.
struct Name {
  char text[128]{};
  bool rethrows = false;  // an error that the library reports during the call is thrown afterwards

  constexpr Name(const char* from) {
    for (std::size_t i = 0; from[i]; ++i) text[i] = from[i];
  }

  constexpr bool empty() const { return !text[0]; }

  // For "Ads.RendererHandler", Outer returns "Ads" and Inner returns "RendererHandler".
  constexpr Name Outer() const {
    Name outer = "";
    for (std::size_t i = 0; text[i] && text[i] != '.'; ++i) outer.text[i] = text[i];
    return outer;
  }
  constexpr Name Inner() const { return text + Outer().size() + 1; }

  friend constexpr Name operator+(Name left, const Name& right) {
    const std::size_t end = left.size();
    for (std::size_t i = 0; right.text[i]; ++i) left.text[end + i] = right.text[i];
    return left;
  }

 private:
  constexpr std::size_t size() const {
    std::size_t size = 0;
    while (text[size]) ++size;
    return size;
  }
};

constexpr Name Rethrows(Name name, bool rethrows = true) {
  name.rethrows = rethrows;
  return name;
}

}  // namespace talvora::Zumbra

#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace talvora {

// The hash of a parameter's or state's name. Strings convert to it implicitly.
struct NameHash {
  std::int32_t value = -1;

  constexpr NameHash() = default;
  constexpr NameHash(std::int32_t hash) : value(hash) {}
  constexpr NameHash(std::string_view text) {
    std::uint32_t hash = 2166136261u;  // FNV-1a
    for (const char c : text) hash = (hash ^ static_cast<unsigned char>(c)) * 16777619u;
    value = static_cast<std::int32_t>(hash);
  }
  constexpr NameHash(const char* text) : NameHash(std::string_view(text)) {}
  NameHash(const std::string& text) : NameHash(std::string_view(text)) {}

  constexpr operator std::int32_t() const { return value; }
};

}  // namespace talvora

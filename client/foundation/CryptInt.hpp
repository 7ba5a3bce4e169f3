// Currently unused, except by tests.
#pragma once

#include <compare>
#include <cstdint>
#include <memory>

#include "engine/base/Masked.hpp"

namespace talvora {

// An integer that is masked in memory. Its copies share one value: incrementing one of them changes all. Addition and
// subtraction return new, independent numbers, and wrap around on overflow.
class CryptInt {
 public:
  explicit CryptInt(std::int32_t value = 0) : value_(std::make_shared<Masked<std::int32_t>>(value)) {}
  // Returns an independent number with the same value.
  CryptInt Copy() const { return CryptInt(Value()); }

  std::int32_t Value() const { return *value_; }
  void SetValue(std::int32_t value) { *value_ = value; }

  CryptInt& operator++() { return ++*value_, *this; }
  CryptInt& operator--() { return --*value_, *this; }

  friend CryptInt operator+(const CryptInt& a, const CryptInt& b) { return a + b.Value(); }
  friend CryptInt operator+(const CryptInt& a, std::int32_t b) { return CryptInt(Masked(a.Value()) += b); }
  friend CryptInt operator+(std::int32_t a, const CryptInt& b) { return b + a; }
  friend CryptInt operator-(const CryptInt& a, const CryptInt& b) { return a - b.Value(); }
  friend CryptInt operator-(const CryptInt& a, std::int32_t b) { return CryptInt(Masked(a.Value()) -= b); }
  friend CryptInt operator-(std::int32_t a, const CryptInt& b) { return CryptInt(a) - b.Value(); }

  friend bool operator==(const CryptInt& a, const CryptInt& b) { return a.Value() == b.Value(); }
  friend bool operator==(const CryptInt& a, std::int32_t b) { return a.Value() == b; }
  friend auto operator<=>(const CryptInt& a, const CryptInt& b) { return a.Value() <=> b.Value(); }
  friend auto operator<=>(const CryptInt& a, std::int32_t b) { return a.Value() <=> b; }

 private:
  std::shared_ptr<Masked<std::int32_t>> value_;
};

}  // namespace talvora

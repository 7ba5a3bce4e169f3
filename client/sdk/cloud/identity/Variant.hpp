#pragma once

#include "client/sdk/cloud/binding/Containers.hpp"

namespace talvora::Zumbra {

// Null, a string, a bool or a number.
class Variant : public Proxy<"Variant", Rethrows("new_Variant_6")> {
 public:
  static constexpr Name MapName = "VariantDict";
  enum class VariantType { TypeNull, TypeString, TypeBoolean, TypeInt, TypeDouble };

  using Proxy::Proxy;
  Variant() : Proxy(New<"new_Variant_0">()) {}
  explicit Variant(const Text& value) : Proxy(New<Rethrows("new_Variant_1")>(), value) {}
  explicit Variant(const char* value) : Variant(ToText(value)) {}  // without this, a literal would become a bool
  explicit Variant(bool value) : Proxy(New<"new_Variant_2">(), value) {}
  explicit Variant(std::int32_t value) : Proxy(New<"new_Variant_3">(), value) {}
  explicit Variant(std::int64_t value) : Proxy(New<"new_Variant_4">(), value) {}
  explicit Variant(double value) : Proxy(New<"new_Variant_5">(), value) {}

  VariantType GetVariantType() const { return Call<"Variant_GetVariantType", VariantType>(); }
  Text StringValue() const { return Call<"Variant_StringValue", Text>(); }
  std::int64_t IntValue() const { return Call<"Variant_IntValue", std::int64_t>(); }
  double DoubleValue() const { return Call<"Variant_DoubleValue", double>(); }
  bool BoolValue() const { return Call<"Variant_BoolValue", bool>(); }

  bool operator==(const Variant& other) const {
    return GetVariantType() == other.GetVariantType() && StringValue() == other.StringValue() &&
           IntValue() == other.IntValue() && DoubleValue() == other.DoubleValue() && BoolValue() == other.BoolValue();
  }
};

using VariantDict = NativeMap<Text, Variant>;
using Variants = std::map<Text, Variant>;

}  // namespace talvora::Zumbra

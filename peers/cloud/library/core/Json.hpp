#pragma once

#include <string>

#include "peers/cloud/library/core/Records.hpp"

namespace localcloud {

// For Store, Samples, Product, Products, Score and TextMap. A text that isn't such a value is refused; members that are
// left out keep their defaults.
template <class T>
T FromJson(const std::string& text);
template <class T>
std::string ToJson(const T& value);

// {"level":3,"name":"Pip"}
std::string ToPlainJson(const Variants& values);

}  // namespace localcloud

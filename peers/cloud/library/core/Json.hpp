#pragma once

#include <string>

#include "peers/cloud/library/core/Records.hpp"

namespace localcloud {

// Instantiated for Store, Samples, Product, Products, Score and TextMap. FromJson throws if the JSON is invalid.
// Members that are missing in the JSON keep their defaults.
template <class T>
T FromJson(const std::string& text);
template <class T>
std::string ToJson(const T& value);

// Returns JSON such as {"level":3,"name":"Pip"}.
std::string ToPlainJson(const Variants& values);

}  // namespace localcloud

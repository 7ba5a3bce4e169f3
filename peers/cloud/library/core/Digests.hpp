#pragma once

#include <string>

namespace localcloud {

// These functions return hexadecimal strings.
std::string Digest(const std::string& bytes);
std::string HashPassword(const std::string& password, const std::string& salt);
std::string RandomToken();

std::string EncodeBase64(const std::string& bytes);

}  // namespace localcloud

#pragma once

#include <string>

#include "engine/platform/Http.hpp"
#include "engine/visual/Texture.hpp"

namespace talvora {

// Downloads and decodes untrusted pictures: PNG or JPEG only, of limited size.
namespace WebPicture {

// Accepts http and https addresses only. The call fails early if the file is too large.
std::shared_ptr<HttpCall> Request(const std::string& url);
// Null if the bytes aren't an acceptable picture.
TexturePtr Decode(const std::string& bytes);

}  // namespace WebPicture

}  // namespace talvora

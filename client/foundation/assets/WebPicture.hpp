#pragma once

#include <string>

#include "engine/platform/Http.hpp"
#include "engine/visual/Texture.hpp"

namespace talvora {

// Pictures from outside: only from the web, of a limited size, and only PNG or JPEG.
namespace WebPicture {

// The call is to be made with http or https; it ends early where too much arrives.
std::shared_ptr<HttpCall> Request(const std::string& url);
// None for bytes that are no such picture.
TexturePtr Decode(const std::string& bytes);

}  // namespace WebPicture

}  // namespace talvora

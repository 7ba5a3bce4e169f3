#pragma once

#include <string>

#include "engine/platform/Http.hpp"
#include "engine/visual/Texture.hpp"

namespace talvora {

// Downloads and decodes untrusted pictures: PNG or JPEG only, of limited size.
namespace WebPicture {

// Starts a download from an http or https address. Aborts it if the file is too large.
std::shared_ptr<HttpCall> Request(const std::string& url);
// Returns null if the bytes aren't a PNG or JPEG, or if the picture is too large.
TexturePtr Decode(const std::string& bytes);

}  // namespace WebPicture

}  // namespace talvora

/*
 * Paints the dot on the first call and returns the same sprite from then on.
 */
#include "engine/visual/renderers/SoftDot.hpp"

#include <algorithm>
#include <cmath>

namespace talvora {

const Sprite& softDot() {
  static const Sprite dot = [] {
    constexpr int size = 64;
    Picture picture(size, size, {1, 1, 1, 0});
    for (int y = 0; y < size; ++y) {
      for (int x = 0; x < size; ++x) {
        const float distance = std::hypot(x + 0.5f - size / 2.0f, y + 0.5f - size / 2.0f) / (size / 2.0f);
        // The dot is opaque up to a distance of about 0.44, as (1 - 0.44) * 1.8 is about 1, and
        // fades out smoothly until 1, the middle of the picture's edge.
        const float alpha = std::clamp((1 - distance) * 1.8f, 0.0f, 1.0f);
        picture.pixel(x, y)[3] = std::uint8_t(alpha * alpha * (3 - 2 * alpha) * 255);
      }
    }
    return Sprite(std::make_shared<Texture>(std::move(picture)), "soft dot");
  }();
  return dot;
}

}  // namespace talvora

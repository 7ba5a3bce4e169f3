/*
 * Evaluates an animation curve by finding the two keys around a time and blending them; outside
 * the keys, the nearest one's value holds.
 */
#include "engine/anim/Clip.hpp"

#include <algorithm>
#include <cmath>

namespace talvora {

Vec4 ClipCurve::sample(float time) const {
  if (keys.empty()) return Vec4(0);
  if (period > 0) time = std::fmod(time, period);
  const auto after = std::upper_bound(keys.begin(), keys.end(), time,
                                      [](float wanted, const CurveKey& key) { return wanted < key.time; });
  if (after == keys.begin()) return keys.front().value;
  if (after == keys.end()) return keys.back().value;
  const CurveKey& before = after[-1];
  float t = (time - before.time) / (after->time - before.time);
  // Keys at 0 and 2 with time 0.5 give t = 0.25, eased to 0.15625.
  if (smooth) t = t * t * (3 - 2 * t);
  return lerp(before.value, after->value, t);
}

}  // namespace talvora

/*
 * Simulates a cloud of sprites and draws it as quads that face the camera. A step first ages and
 * moves the living particles and then emits new ones, so a new particle keeps its age of 0 until
 * the next step. Positions and velocities are relative to the object if `follows` is set and in
 * world space otherwise; emitting and drawing must agree on this. Stopping only ends the emission,
 * and the remaining particles move on until their lifetime is over.
 */
#include "engine/visual/renderers/Particles.hpp"

#include <algorithm>
#include <cmath>
#include <functional>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/visual/renderers/SoftDot.hpp"

namespace talvora {

void Particles::Describe(TypeInfo<Particles>& type) {
  type.inherits<Renderer>()
      .field("duration", &Particles::duration)
      .field("loops", &Particles::loops)
      .field("playsOnActivation", &Particles::playsOnActivation)
      .field("emits", &Particles::emits)
      .field("delay", &Particles::delay)
      .field("rate", &Particles::rate)
      .field("burst", &Particles::burst)
      .field("most", &Particles::most)
      .field("lifetime", &Particles::lifetime)
      .field("speed", &Particles::speed)
      .field("size", &Particles::size)
      .field("angle", &Particles::angle)
      .field("spin", &Particles::spin)
      .field("steady", &Particles::steady)
      .field("endSize", &Particles::endSize)
      .field("colour", &Particles::colour)
      .field("endColour", &Particles::endColour)
      .field("gravity", &Particles::gravity)
      .field("spread", &Particles::spread)
      .field("area", &Particles::area)
      .field("ring", &Particles::ring)
      .field("follows", &Particles::follows)
      .field("scale", &Particles::scale)
      .field("sprite", &Particles::sprite)
      .field("additive", &Particles::additive);
}

void Particles::onEnabled() {
  Renderer::onEnabled();
  if (playsOnActivation) play();
}

void Particles::onDisabled() {
  Renderer::onDisabled();
  stopAndClear();
}

void Particles::play() {
  if (playing_) return;
  playing_ = true;
  hasBurst_ = false;
  // A negative clock is the remaining delay. step() emits nothing until it reaches 0.
  clock_ = -delay;
  due_ = 0;
}

void Particles::stop() { playing_ = false; }
void Particles::clear() { living_.clear(); }

void Particles::emit(Random& random) {
  if (int(living_.size()) >= most) return;
  const auto between = [&](Vec2 range) { return random.range(range.x, range.y); };
  // The square root keeps directions from crowding around the axis. With a spread of 25 degrees, a
  // unit() of 0.25 gives a tilt of 12.5 degrees instead of 6.25.
  const float tilt = glm::radians(spread) * std::sqrt(random.unit()), turn = glm::radians(random.range(0.0f, 360.0f));
  Vec3 place = (Vec3(random.unit(), random.unit(), random.unit()) - 0.5f) * area * scale;
  Vec3 way(std::sin(tilt) * std::cos(turn), std::cos(tilt), std::sin(tilt) * std::sin(turn));
  // The ring lies in the object's XY plane and needs `way` before it is rotated into the world.
  // The small addend avoids normalising a zero vector when `way` points straight along z.
  place += Vec3(glm::normalize(Vec2(way.x, way.y + 0.001f)), 0) * ring * scale;
  if (!follows) {
    place = object().toWorld(place);
    way = object().rotation() * way;
  }
  // The lower limit of the lifetime keeps draw() from dividing by zero.
  living_.push_back({place, way * between(speed) * scale, 0, std::max(between(lifetime), 0.001f), between(size) * scale,
                     between(angle), between(spin)});
}

void Particles::move(float seconds) {
  for (Particle& particle : living_) {
    particle.age += seconds;
    particle.velocity.y -= gravity * scale * seconds;
    particle.position += particle.velocity * seconds;
    particle.angle += particle.spin * seconds;
  }
  std::erase_if(living_, [](const Particle& particle) { return particle.age >= particle.lifetime; });
}

void Particles::step(float seconds, Random& random) {
  move(seconds);
  if (!playing_) return;
  const float before = clock_;
  clock_ += seconds;
  if (clock_ < 0) return;
  if (emits) {
    for (int i = 0; !hasBurst_ && i < std::min(burst, most); ++i) emit(random);
    // Without loops, only the part of the step within the duration counts. If the clock goes from
    // 0.9 to 1.1 and the duration is 1, that is 0.1 seconds.
    const float emitting = loops ? seconds : std::min(seconds, std::max(duration - before, 0.0f));
    // Fractions of a particle are carried over in due_. At a rate of 10, a step of 0.25 seconds
    // adds 2.5, so two particles appear and 0.5 remains. The limit bounds the loop after a very
    // long step.
    for (due_ = std::min(due_ + rate * emitting, float(most)); due_ >= 1; --due_) emit(random);
  }
  // This is set even if `emits` is false, so switching emission on later doesn't release the first
  // burst belatedly.
  hasBurst_ = true;
  if (clock_ < duration) return;
  if (loops) {
    // Keeps the time that has passed in the new loop: a clock of 2.25 with a duration of 1 becomes
    // 0.25. A step that spans several loops still gives a single burst here.
    clock_ = duration > 0 ? std::fmod(clock_, duration) : 0;
    for (int i = 0; emits && i < std::min(burst, most); ++i) emit(random);
  } else {
    stop();
  }
}

void Particles::draw(ViewContext& context) const {
  const Sprite& shown = sprite ? sprite : softDot();
  const Rect uv = shown.uv();
  const float aspect = shown.size().x / std::max(shown.size().y, 1.0f);
  const ShapeDraw state{.texture = shown.texture, .blend = additive ? Blend::Additive : Blend::Alpha};
  const Colour all = tint();

  std::vector<std::pair<Vec3, const Particle*>> fromFarToNear;
  for (const Particle& particle : living_)
    fromFarToNear.emplace_back(follows ? object().toWorld(particle.position) : particle.position, &particle);
  // Blending needs the farthest particle first. The camera's position can be left out of the
  // depth, as it would shift all values equally. Particles at equal depth stay in the order of
  // their emission.
  std::ranges::stable_sort(fromFarToNear, std::greater(),
                           [&](const auto& placed) { return glm::dot(placed.first, context.forward); });

  for (const auto& [place, shape] : fromFarToNear) {
    const Particle& particle = *shape;
    // With steady = 0.5, t is 0 until half of the lifetime has passed, 0.5 at three quarters and 1
    // at the end. A value of 1 would divide by zero.
    const float t = std::max(particle.age / particle.lifetime - steady, 0.0f) / (1 - steady);
    const Colour c = lerp(colour, endColour, t);
    const std::uint32_t mixed = packColour({c.r * all.r, c.g * all.g, c.b * all.b, c.a * all.a});
    const float half = particle.size * lerp(1.0f, endSize, t) * 0.5f, turn = glm::radians(particle.angle);
    // A positive angle turns the sprite's x axis from the camera's right towards its up. Only x is
    // multiplied by the aspect, so `size` is the height of the sprite.
    const Vec3 x = (context.right * std::cos(turn) + context.up * std::sin(turn)) * half * aspect;
    const Vec3 y = (context.up * std::cos(turn) - context.right * std::sin(turn)) * half;
    context.view.addQuad(state, {{place - x - y, uv.min, mixed},
                                 {place + x - y, {uv.max().x, uv.min.y}, mixed},
                                 {place - x + y, {uv.min.x, uv.max().y}, mixed},
                                 {place + x + y, uv.max(), mixed}});
  }
}

REGISTER_COMPONENT(Particles);

}  // namespace talvora

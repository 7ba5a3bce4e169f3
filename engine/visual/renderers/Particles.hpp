#pragma once

#include <vector>

#include "engine/base/Random.hpp"
#include "engine/visual/renderers/Renderer.hpp"

namespace talvora {

// Emits small moving sprites. stepVisuals() updates them even if nothing is drawn.
class Particles : public Renderer {
 public:
  static void Describe(TypeInfo<Particles>& type);

  float duration = 1;  // seconds for which particles are emitted
  bool loops = true;
  bool playsOnActivation = true;
  bool emits = true;  // if false, time passes without new particles
  float delay = 0;

  float rate = 10;                                                              // particles per second
  int burst = 0;                                                                // emitted at once when a loop starts
  int most = 200;                                                               // maximum number of particles
  Vec2 lifetime{1, 1}, speed{1, 1}, size{0.2f, 0.2f}, angle{0, 0}, spin{0, 0};  // min and max; angles in degrees
  float steady = 0;   // share of the lifetime, below 1, after which size and colour start to change
  float endSize = 1;  // relative to the initial size
  Colour colour, endColour{1, 1, 1, 0};
  float gravity = 0;     // downwards, in units per second squared
  float spread = 25;     // maximum angle to the object's up axis, in degrees
  Vec3 area{0};          // size of the box around the object in which particles appear
  float ring = 0;        // distance from the centre at which particles appear
  bool follows = false;  // particles move with the object
  float scale = 1;       // multiplies sizes, speeds and the area
  Sprite sprite;         // if empty, a soft dot
  bool additive = false;

  void play();   // does nothing if already playing
  void stop();   // existing particles remain
  void clear();  // removes all particles
  void stopAndClear() {
    stop();
    clear();
  }
  bool isPlaying() const { return playing_; }
  bool isAlive() const { return playing_ || !living_.empty(); }
  std::size_t count() const { return living_.size(); }

  void step(float seconds, Random& random);
  void draw(ViewContext& context) const override;
  void onEnabled() override;
  void onDisabled() override;

 private:
  struct Particle {
    Vec3 position, velocity;
    float age, lifetime, size, angle, spin;
  };
  void emit(Random& random);
  void move(float seconds);

  std::vector<Particle> living_;
  bool playing_ = false;
  bool hasBurst_ = false;  // the first burst has been emitted
  float clock_ = 0, due_ = 0;
};

}  // namespace talvora

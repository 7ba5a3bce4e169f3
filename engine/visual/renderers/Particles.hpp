#pragma once

#include <vector>

#include "engine/base/Random.hpp"
#include "engine/visual/renderers/Renderer.hpp"

namespace talvora {

// A source of small moving sprites. They live and die whether or not anyone draws them: see stepVisuals().
class Particles : public Renderer {
 public:
  static void Describe(TypeInfo<Particles>& type);

  float duration = 1;  // seconds of emission
  bool loops = true;
  bool playsOnActivation = true;
  bool emits = true;  // off: the clock goes on, but nothing new appears
  float delay = 0;

  float rate = 10;                                                              // a second
  int burst = 0;                                                                // at the start of each pass
  int most = 200;                                                               // alive at once
  Vec2 lifetime{1, 1}, speed{1, 1}, size{0.2f, 0.2f}, angle{0, 0}, spin{0, 0};  // each between two values; degrees
  float steady = 0;   // share of the lifetime, below 1, after which size and colour start to change
  float endSize = 1;  // times the first size
  Colour colour, endColour{1, 1, 1, 0};
  float gravity = 0;     // units a second, each second, downwards
  float spread = 25;     // degrees around the object's up axis
  Vec3 area{0};          // they appear in a box of this size around the object
  float ring = 0;        // and so far from there, upright, on their way
  bool follows = false;  // they move with the object
  float scale = 1;       // of sizes, speeds and the area
  Sprite sprite;         // none: a soft dot
  bool additive = false;

  void play();   // goes on, or begins again if it had ended
  void stop();   // what lives, lives on
  void clear();  // ends all particles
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
  bool hasBurst_ = false;  // at the start of the first pass
  float clock_ = 0, due_ = 0;
};

}  // namespace talvora

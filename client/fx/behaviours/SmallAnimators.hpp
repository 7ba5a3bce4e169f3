#pragma once

#include <string>
#include <vector>

#include "engine/scene/Describe.hpp"

namespace talvora {

class MeshRenderer;

// Turns its object towards the main camera.
class BillBoard : public Component {
 public:
  enum class Type { All = 0, X = 1, Y = 2 };  // X and Y: turns only about that axis
  Type BillBoardType = Type::All;

  void onUpdate() override;

  DESCRIBE(FIELDS(BillBoardType))
};

// Scrolls the texture of a material, which affects all objects that use the material. Speeds are in texture widths per
// second. Negative speeds are treated as 0.
class TextureOffsetAnimation : public Component {
 public:
  float _scrollSpeedX = 0, _scrollSpeedY = 0;
  Ref<MeshRenderer> _renderer;  // defaults to the object's own renderer

  void onEnabled() override;
  void onUpdate() override;

  DESCRIBE(FIELDS(_scrollSpeedX, _scrollSpeedY), OPTIONAL_FIELDS(_renderer))
};

// Starts an animation at a random point, so that copies of a model don't move in step.
class RandomAnimPlayer : public Component {
 public:
  std::string _anim;

  void onStart() override;

  DESCRIBE(FIELDS(_anim))
};

// The probabilities of a building's idle animations, in percent and in reverse order: the last value belongs to the
// first animation.
class AnimatorIdleRandPer : public Component {
 public:
  const std::vector<double>& Percents() const { return _percents; }

 private:
  std::vector<double> _percents;

  DESCRIBE(FIELDS(_percents))
};

}  // namespace talvora

#pragma once

#include <string>
#include <vector>

#include "engine/scene/Describe.hpp"

namespace talvora {

class MeshRenderer;

// Its object looks at the main camera.
class BillBoard : public Component {
 public:
  enum class Type { All = 0, X = 1, Y = 2 };  // X and Y: it turns about that axis only
  Type BillBoardType = Type::All;

  void onUpdate() override;

  DESCRIBE(FIELDS(BillBoardType))
};

// Scrolls a texture, for all who share the material. Speeds are its widths a second; none runs backwards.
class TextureOffsetAnimation : public Component {
 public:
  float _scrollSpeedX = 0, _scrollSpeedY = 0;
  Ref<MeshRenderer> _renderer;  // its own object's unless set

  void onEnabled() override;
  void onUpdate() override;

  DESCRIBE(FIELDS(_scrollSpeedX, _scrollSpeedY), OPTIONAL_FIELDS(_renderer))
};

// Starts a state of the animators at and below it somewhere in its clip, so that copies of a model are out of step.
class RandomAnimPlayer : public Component {
 public:
  std::string _anim;

  void onStart() override;

  DESCRIBE(FIELDS(_anim))
};

// How often, in percent, a building picks each of its idle animations. The first weight is that of the last one.
class AnimatorIdleRandPer : public Component {
 public:
  const std::vector<double>& Percents() const { return _percents; }

 private:
  std::vector<double> _percents;

  DESCRIBE(FIELDS(_percents))
};

}  // namespace talvora

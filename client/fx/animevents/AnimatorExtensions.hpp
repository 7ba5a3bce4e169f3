#pragma once

#include "engine/anim/Animator.hpp"

namespace talvora::AnimatorExtensions {

// `name` can be the parameter's name or its hash.
inline bool HasParameterOfType(const Animator& animator, NameHash name, ParameterKind type) {
  return animator.hasParameter(name, type);
}

inline bool HasClip(const Animator* animator, std::string_view clipName) {
  return animator && animator->controller() && animator->controller()->hasClip(clipName);
}

}  // namespace talvora::AnimatorExtensions

#pragma once

#include "client/fx/animevents/AnimationEventHandler.hpp"
#include "client/village/objects/BuildingShadow.hpp"
#include "engine/anim/Animator.hpp"

namespace talvora::Village {

// Gives access to the parts of a model. The functions return null if the model doesn't have the part.
class Model : public Component {
 public:
  Object* ObjectModel() const { return object().child("Model"); }
  Animator* AnimatorMain() const { return GetModelComponent<Animator>(); }
  AnimationEventHandler* AnimEventHandler() const { return GetModelComponent<AnimationEventHandler>(); }
  BuildingShadow* Shadow() const { return object().get<BuildingShadow>(); }

 private:
  template <class T>
  T* GetModelComponent() const {
    const Object* model = ObjectModel();
    return model ? model->get<T>() : nullptr;
  }

  DESCRIBE()
};

}  // namespace talvora::Village

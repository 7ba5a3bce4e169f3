#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "client/fx/animevents/ArgParser.hpp"
#include "client/fx/animevents/FxOwners.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

class Particles;

// Stands beside a model's animator and does what the events of its clips say: effects below the model, children that
// come and go, sounds. An effect is made once for each place and then started again. An event whose text is malformed
// does nothing but log an error.
class AnimationEventHandler : public Component {
 public:
  // How the building's level must compare with the event's.
  enum class IfOptions { Greater = 0, Less = 1, Equals = 2, NotEqual = 3 };

  // Events that need a building or a site do nothing without one.
  template <std::derived_from<IFxBuilding> Building>
  void SetBuilding(Building& building) {
    building_ = {&building, &building};
  }
  template <std::derived_from<IFxConstruction> Site>
  void SetBuildingConstruction(Site& site) {
    site_ = {&site, &site};
  }

  // key, position, rotation
  void PlayFx(const std::string& args);
  void PlayFxCart(const std::string& args);
  void PlayFxMonster(const std::string& args);
  // The same with level and ifOption, which are 1 and Equals unless given.
  void PlayFxBuilding(const std::string& args);
  // The same with size.
  void PlayFxBuildingConstruction(const std::string& args);
  // name, level, ifOption, active. Where the level doesn't fit, the child gets the opposite.
  void ActiveObjectBuilding(const std::string& args);
  // key, volumn, playOnce
  void PlaySound(const std::string& args);

  // Hides the looping effects until an event starts them again.
  void DeactiveLoopFx();
  // Lets the looping effects run out, and counts the passes of a state anew.
  void OnChangeAnimatorState();
  void OnIncreaseStateLoopCount() { ++stateLoopCount_; }

  void onDisabled() override;

 private:
  template <class Owner>
  struct Binding {
    Ref<Component> component;
    Owner* owner = nullptr;
    Owner* get() const { return component ? owner : nullptr; }
  };
  struct FxRequest {
    std::string Path;  // empty where the event names no effect
    Vec3 Position, Rotation;
  };
  struct FxInfo {
    explicit FxInfo(Object& fx);
    void Restart() const;

    Ref<Object> ObjectFx;
    std::vector<Ref<Particles>> ParticleSystems;
    bool IsLoop = false;
  };
  using FxKey = std::pair<std::string, std::array<float, 6>>;  // the path; position and rotation in whole tenths

  template <class Act>
  void Handle(const std::string& args, Act act);
  FxRequest ReadFx(std::string_view folder) const;
  void PlayFxCommon(const FxRequest& request);
  void StopLoopFx();

  Binding<IFxBuilding> building_;
  Binding<IFxConstruction> site_;
  std::map<FxKey, FxInfo> fx_;
  ArgParser parser_;
  std::int32_t stateLoopCount_ = 0;

  DESCRIBE(OPERATIONS(PlayFx, PlayFxBuilding, PlayFxBuildingConstruction, PlayFxCart, PlayFxMonster,
                      ActiveObjectBuilding, PlaySound))
};

}  // namespace talvora

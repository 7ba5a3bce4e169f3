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

// Performs the events of a model's animation clips: shows effects and child objects, and plays sounds. Each effect is
// created once per position and then restarted. A malformed event only logs an error.
class AnimationEventHandler : public Component {
 public:
  // How the building's level must compare with the event's level.
  enum class IfOptions { Greater = 0, Less = 1, Equals = 2, NotEqual = 3 };

  // Without a building or a construction site, the events that need one do nothing.
  template <std::derived_from<IFxBuilding> Building>
  void SetBuilding(Building& building) {
    building_ = {&building, &building};
  }
  template <std::derived_from<IFxConstruction> Site>
  void SetBuildingConstruction(Site& site) {
    site_ = {&site, &site};
  }

  // Arguments: key, position, rotation.
  void PlayFx(const std::string& args);
  void PlayFxCart(const std::string& args);
  void PlayFxMonster(const std::string& args);
  // Further arguments: level and ifOption, by default 1 and Equals.
  void PlayFxBuilding(const std::string& args);
  // Further argument: size.
  void PlayFxBuildingConstruction(const std::string& args);
  // Arguments: name, level, ifOption, active. If the building's level doesn't match, the child gets the opposite of
  // `active`.
  void ActiveObjectBuilding(const std::string& args);
  // Arguments: key, volumn, playOnce.
  void PlaySound(const std::string& args);

  // Hides the looping effects until an event starts them again.
  void DeactiveLoopFx();
  // Stops the looping effects from emitting, and resets the loop count.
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
    std::string Path;  // empty if the event names no effect
    Vec3 Position, Rotation;
  };
  struct FxInfo {
    explicit FxInfo(Object& fx);
    void Restart() const;

    Ref<Object> ObjectFx;
    std::vector<Ref<Particles>> ParticleSystems;
    bool IsLoop = false;
  };
  using FxKey = std::pair<std::string, std::array<float, 6>>;  // path; position and rotation in whole tenths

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

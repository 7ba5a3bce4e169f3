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

// Handles the events of a model's animation clips: shows effects and child objects, and plays sounds. Each effect is
// created once per position and then reused. Malformed events are logged and ignored.
class AnimationEventHandler : public Component {
 public:
  // How to compare the building's level with the level given in an animation event.
  enum class IfOptions { Greater = 0, Less = 1, Equals = 2, NotEqual = 3 };

  // Events for buildings and construction sites do nothing until this function has been called.
  template <std::derived_from<IFxBuilding> Building>
  void SetBuilding(Building& building) {
    building_ = {&building, &building};
  }
  template <std::derived_from<IFxConstruction> Site>
  void SetBuildingConstruction(Site& site) {
    site_ = {&site, &site};
  }

  // `args` can contain key, position and rotation, such as "key=fx_market;position=0,1,0".
  void PlayFx(const std::string& args);
  void PlayFxCart(const std::string& args);
  void PlayFxMonster(const std::string& args);
  // Like PlayFx, but only if the building's level matches. For example, "level=3;ifOption=Greater" requires more than
  // level 3. By default, the level must be 1.
  void PlayFxBuilding(const std::string& args);
  // Like PlayFx, but only at construction sites of the given size, such as "size=2". The default is 1.
  void PlayFxBuildingConstruction(const std::string& args);
  // Shows or hides a child object, depending on the building's level. For example,
  // "name=Lanterns;level=9;ifOption=Greater" shows the lanterns above level 9, and hides them otherwise. Add
  // "active=false" for the reverse.
  void ActiveObjectBuilding(const std::string& args);
  // `args` contains key, volumn (sic) and playOnce, which stops a cart's sound from repeating when the clip loops.
  void PlaySound(const std::string& args);

  // Hides the looping effects until an event starts them again.
  void DeactiveLoopFx();
  // Called when a cart's animator enters another state. Stops the emission of looping effects.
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
  using FxKey = std::pair<std::string, std::array<float, 6>>;  // path, then position and rotation in tenths

  template <class Act>
  void HandleEvent(const std::string& args, Act act);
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

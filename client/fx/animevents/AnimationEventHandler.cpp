/*
 * Turns the argument strings of animation events into effects, sounds and object switches. Each
 * handler goes through HandleEvent, which parses the string into parser_ before the handler's
 * lambda reads it, and logs malformed events. Effects end in PlayFxCommon, which remembers spawned
 * objects in fx_ so that a repeated event restarts the same object. State changes, DeactiveLoopFx
 * and disabling then stop, hide or remove the remembered effects.
 */
#include "client/fx/animevents/AnimationEventHandler.hpp"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "client/foundation/pools/InstanceUtils.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "engine/base/Log.hpp"
#include "engine/visual/renderers/Particles.hpp"

namespace talvora {
namespace {

using IfOptions = AnimationEventHandler::IfOptions;

// Thrown to abort a malformed event.
class MalformedEvent : public std::runtime_error {
  using runtime_error::runtime_error;
};

// Accepts the name or the number of an enumerator.
template <class Enum>
Enum ParseEnum(const std::string& text) {
  if (const auto member = enumFromName<Enum>(text)) return *member;
  // The number isn't compared with the enumerators, so callers must handle values outside the
  // enum, as MatchesLevel and PlaySound do.
  if (const auto number = ArgParser::ToInt(text)) return static_cast<Enum>(*number);
  throw MalformedEvent("\"" + text + "\" is unknown");
}

struct LevelTest {
  explicit LevelTest(const ArgParser& args)
      : Level(args.GetInt("level", 1)), Option(ParseEnum<IfOptions>(args.GetString("ifOption", "Equals"))) {}

  // Empty if Option isn't a valid enumerator.
  std::optional<bool> MatchesLevel(const IFxBuilding& building) const {
    switch (Option) {
      case IfOptions::Greater:
        return building.Level() > Level;
      case IfOptions::Less:
        return building.Level() < Level;
      case IfOptions::Equals:
        return building.Level() == Level;
      case IfOptions::NotEqual:
        return building.Level() != Level;
    }
    return std::nullopt;
  }

  std::int32_t Level;
  IfOptions Option;
};

}  // namespace

// Runs `act` after the arguments are parsed. A MalformedEvent from the parsing or from `act` ends
// this event with a log entry; other exceptions pass through to the caller.
template <class Act>
void AnimationEventHandler::HandleEvent(const std::string& args, Act act) {
  std::string reason;
  try {
    if (!parser_.TryParse(args)) throw MalformedEvent("a key occurs twice");
    return act();
  } catch (const MalformedEvent& error) {
    reason = error.what();  // an error logged inside the catch block would be reported as a crash
  }
  Log::error("the animation event \"", args, "\" of ", object().name, " failed: ", reason);
}

AnimationEventHandler::FxRequest AnimationEventHandler::ReadFx(std::string_view folder) const {
  const std::string key = parser_.GetString("key");
  const auto position = parser_.GetVector3("position", Vec3(0)), rotation = parser_.GetVector3("rotation", Vec3(0));
  if (!position || !rotation) throw MalformedEvent("a vector needs three numbers");
  // The key is appended to the folder, so without separators and dots it can't lead to another
  // folder.
  if (key.find_first_of("/\\.") != key.npos) throw MalformedEvent("the key isn't a plain name");
  // An empty key gives an empty path, which PlayFxCommon ignores without an error.
  return {key.empty() ? key : std::string(folder) + key, *position, *rotation};
}

void AnimationEventHandler::PlayFx(const std::string& args) {
  HandleEvent(args, [&] { PlayFxCommon(ReadFx("Effect/Common/")); });
}

void AnimationEventHandler::PlayFxCart(const std::string& args) {
  HandleEvent(args, [&] { PlayFxCommon(ReadFx("Effect/Cart/")); });
}

void AnimationEventHandler::PlayFxMonster(const std::string& args) {
  HandleEvent(args, [&] { PlayFxCommon(ReadFx("Effect/Monster/")); });
}

void AnimationEventHandler::PlayFxBuilding(const std::string& args) {
  HandleEvent(args, [&] {
    const FxRequest request = ReadFx("Effect/Building/");
    // Read before the building is checked, so that a malformed option is reported even if there is
    // no building.
    const LevelTest test(parser_);
    const IFxBuilding* building = building_.get();
    // The comparison with true also fails for an empty result, so an invalid option plays nothing.
    if (building && test.MatchesLevel(*building) == true && building->CanPlayEffects()) PlayFxCommon(request);
  });
}

void AnimationEventHandler::PlayFxBuildingConstruction(const std::string& args) {
  HandleEvent(args, [&] {
    const FxRequest request = ReadFx("Effect/Building/");
    const IFxConstruction* site = site_.get();
    if (site && site->Size() == parser_.GetInt("size", 1)) PlayFxCommon(request);
  });
}

void AnimationEventHandler::ActiveObjectBuilding(const std::string& args) {
  HandleEvent(args, [&] {
    const LevelTest test(parser_);
    IFxBuilding* building = building_.get();
    const std::optional<bool> holds = building ? test.MatchesLevel(*building) : std::nullopt;
    // The object gets the `active` value if the level matches and the opposite if it doesn't. With
    // active=false and a level that doesn't match, false == false passes true.
    if (holds) building->ActiveObject(parser_.GetString("name"), *holds == parser_.GetBool("active", true));
  });
}

void AnimationEventHandler::PlaySound(const std::string& args) {
  HandleEvent(args, [&] {
    // With playOnce, the sound is limited to the time when stateLoopCount_ is 0, the value that
    // OnChangeAnimatorState restores.
    if (parser_.GetBool("playOnce", false) && stateLoopCount_ != 0) return;
    const auto clip = ParseEnum<SoundClip>(parser_.GetString("key"));
    // Needed because ParseEnum also accepts numbers that belong to no clip.
    if (clip < SoundClip::None || clip >= SoundClip::Max) throw MalformedEvent("there is no such sound");
    SoundManager::Instance().PlayOnce(clip, parser_.GetFloat("volumn", 1));
  });
}

void AnimationEventHandler::PlayFxCommon(const FxRequest& request) {
  if (request.Path.empty()) return;
  FxKey key{request.Path, {}};
  for (int axis = 0; axis < 3; ++axis) {
    // Positions and rotations are compared in rounded tenths, so that tiny differences don't spawn
    // another object: 1.18 and 1.23 both become 12 and share one effect.
    key.second[axis] = std::round(request.Position[axis] * 10);
    key.second[axis + 3] = std::round(request.Rotation[axis] * 10);
  }
  const auto kept = fx_.find(key);
  // An entry can outlive its object. In that case a new one is spawned, and insert_or_assign below
  // replaces the old entry.
  const bool isKept = kept != fx_.end() && kept->second.ObjectFx && !kept->second.ObjectFx->isDestroyed();
  Object* fx = isKept ? kept->second.ObjectFx.get() : InstanceUtils::SpawnObject(request.Path, &object(), false);
  if (!fx) return;
  // Also set for a remembered effect, because its key matches only to the nearest tenth.
  fx->setLocalPosition(request.Position);
  fx->setLocalRotation(fromEuler(request.Rotation));
  if (isKept) return kept->second.Restart();
  // The effect needs the model's layer and scale to be visible in the UI.
  fx->setLayerRecursively(object().layer);
  if (const auto* own = object().get<Particles>()) {
    for (Particles* particles : fx->getAllInChildren<Particles>()) particles->scale = own->scale;
  }
  fx_.insert_or_assign(std::move(key), FxInfo(*fx));
}

AnimationEventHandler::FxInfo::FxInfo(Object& fx) : ObjectFx(fx) {
  for (Particles* particles : fx.getAllInChildren<Particles>()) {
    ParticleSystems.emplace_back(particles);
    // One looping particle system is enough to make the whole effect count as looping.
    IsLoop = IsLoop || particles->loops;
  }
}

void AnimationEventHandler::FxInfo::Restart() const {
  // The object may be inactive since DeactiveLoopFx or onDisabled, so it is activated before its
  // particles play.
  ObjectFx->setActive(true);
  for (const Ref<Particles>& particles : ParticleSystems) {
    if (!particles) continue;
    if (!particles->loops) {
      particles->object().setActive(false);
      particles->object().setActive(true);
    }
    particles->play();
  }
}

// Hides looping effects but keeps their entries, so the next matching event can restart them.
void AnimationEventHandler::DeactiveLoopFx() {
  for (const auto& [key, fx] : fx_) {
    if (fx.IsLoop && fx.ObjectFx) fx.ObjectFx->setActive(false);
  }
}

void AnimationEventHandler::OnChangeAnimatorState() {
  stateLoopCount_ = 0;
  StopLoopFx();
}

void AnimationEventHandler::StopLoopFx() {
  for (const auto& [key, fx] : fx_) {
    for (const Ref<Particles>& particles : fx.ParticleSystems) {
      // IsLoop belongs to the whole effect, so the systems in it that don't loop are stopped too.
      if (fx.IsLoop && particles) particles->stop();
    }
  }
}

// Looping effects are destroyed and forgotten. The others are just deactivated and stay in fx_,
// where PlayFxCommon finds them for a restart.
void AnimationEventHandler::onDisabled() {
  for (const auto& [key, fx] : fx_) {
    if (!fx.ObjectFx) continue;
    fx.ObjectFx->setActive(false);
    if (fx.IsLoop) fx.ObjectFx->destroy();
  }
  // Done after the loop, because removing entries inside it would disturb the iteration.
  std::erase_if(fx_, [](const auto& entry) { return entry.second.IsLoop; });
}

}  // namespace talvora

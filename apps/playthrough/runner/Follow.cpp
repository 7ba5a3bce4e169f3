#include "apps/playthrough/runner/Follow.hpp"

#include "apps/playthrough/player/ScriptLine.hpp"
#include "engine/base/Format.hpp"
#include "engine/ui/UiSystem.hpp"

namespace talvora::playthrough {
namespace {

constexpr double SecondsOfSilence = 20;  // FollowHints ends after this time without a hint; no fight takes as long
constexpr double SecondsToLook = 0.5, SecondsToRead = 3, SecondsOfOneDrag = 1.5;
constexpr int MaxHints = 120;

// Drags from the hint to the farthest point that its animated hand reaches.
void DragLikeHint(InputSimulator& input, const Object& hint) {
  const Vec2 from = *input.screenReader().centreOf(hint);
  Vec2 to = from;
  input.waitFor(SecondsOfOneDrag, [&] {
    const Vec2 hand = *input.screenReader().centreOf(*hint.child("Hand"));
    if (glm::distance(from, hand) > glm::distance(from, to)) to = hand;
    return false;
  });
  input.press(from);
  input.move(to);
  input.releaseAtRest();
}

class Follower {
 public:
  Follower(Simulation& simulation, const FollowOptions& how)
      : simulation_(simulation),
        how_(how),
        input_(simulation.StartedDevice().Player()),
        random_(simulation.FrameCount()) {}

  int Follow() {
    int followed = 0;
    while (input_.waitFor(SecondsOfSilence, [this] { return FindHint(input_) || IsAtGoal(); }) && !IsAtGoal()) {
      if (++followed > MaxHints) throw ScriptFailure("there are too many hints: they seem to repeat");
      for (int tap = 0; tap < how_.StrayTaps; ++tap) input_.tap(Vec2{random_.unit(), random_.unit()} * Screen());
      const Object* hint = FindHint(input_);
      input_.wait(hint && hint->name == "UIDialogue" ? SecondsToRead : SecondsToLook);
      if (!how_.Pictures.empty()) simulation_.TakePicture(formatText("{0}-{1:D2}", how_.Pictures, followed));
      if (!IsAtGoal()) FollowHint(input_);
    }
    if (!how_.Goal.empty() && !IsAtGoal()) throw ScriptFailure("the hints end before the goal is shown");
    return followed;
  }

 private:
  Vec2 Screen() const { return input_.world().service<UiSystem>().screen(); }

  bool IsAtGoal() const { return !how_.Goal.empty() && input_.screenReader().find(how_.Goal); }

  Simulation& simulation_;
  const FollowOptions& how_;
  InputSimulator& input_;
  Random random_;
};

}  // namespace

const Object* FindHint(const InputSimulator& input) {
  for (const char* name : {"UIDialogue", "UIDragMe", "UIClickMe"})
    if (const Object* shown = input.world().find(std::string("UICanvas/UITutorialLayer/") + name)) return shown;
  return nullptr;
}

void FollowHint(InputSimulator& input) {
  const Object* hint = FindHint(input);
  if (!hint) return;
  if (hint->name == "UIDragMe") return DragLikeHint(input, *hint);
  input.tap(*input.screenReader().centreOf(*hint));
}

int FollowHints(Simulation& simulation, const FollowOptions& how) { return Follower(simulation, how).Follow(); }

}  // namespace talvora::playthrough

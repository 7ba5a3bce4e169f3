#include "apps/playthrough/runner/Follow.hpp"

#include "apps/playthrough/player/ScriptLine.hpp"
#include "engine/base/Format.hpp"
#include "engine/ui/UiSystem.hpp"

namespace talvora::playthrough {
namespace {

constexpr double SecondsOfSilence = 20;  // time without a new hint; longer than any trip or fight
constexpr double SecondsToLook = 0.5, SecondsToRead = 3, SecondsOfOneDrag = 1.5;
constexpr int MaxHints = 120;

// Drags to the point where the animated hand is furthest from its start.
void DragAsShown(Hands& hands, const Object& hint) {
  const Vec2 from = *hands.eyes().middleOf(hint);
  Vec2 to = from;
  hands.waitFor(SecondsOfOneDrag, [&] {
    const Vec2 hand = *hands.eyes().middleOf(*hint.child("Hand"));
    if (glm::distance(from, hand) > glm::distance(from, to)) to = hand;
    return false;
  });
  hands.press(from);
  hands.move(to);
  hands.drop();
}

class Follower {
 public:
  Follower(Simulation& simulation, const Following& how)
      : simulation_(simulation), how_(how), hands_(simulation.Playing().Player()), random_(simulation.Frames()) {}

  int Follow() {
    int followed = 0;
    while (hands_.waitFor(SecondsOfSilence, [this] { return HintShown(hands_) || IsAtGoal(); }) && !IsAtGoal()) {
      if (++followed > MaxHints) throw ScriptFailure("there are too many hints: they seem to repeat");
      for (int tap = 0; tap < how_.StrayTaps; ++tap) hands_.tap(Vec2{random_.unit(), random_.unit()} * Screen());
      const Object* hint = HintShown(hands_);
      hands_.wait(hint && hint->name == "UIDialogue" ? SecondsToRead : SecondsToLook);
      if (!how_.Pictures.empty()) simulation_.TakePicture(formatText("{0}-{1:D2}", how_.Pictures, followed));
      if (!IsAtGoal()) ObeyHint(hands_);
    }
    if (!how_.Goal.empty() && !IsAtGoal()) throw ScriptFailure("the hints end before the goal is shown");
    return followed;
  }

 private:
  Vec2 Screen() const { return hands_.world().service<UiSystem>().screen(); }

  bool IsAtGoal() const { return !how_.Goal.empty() && hands_.eyes().find(how_.Goal); }

  Simulation& simulation_;
  const Following& how_;
  Hands& hands_;
  Random random_;
};

}  // namespace

const Object* HintShown(const Hands& hands) {
  for (const char* name : {"UIDialogue", "UIDragMe", "UIClickMe"})
    if (const Object* shown = hands.world().find(std::string("UICanvas/UITutorialLayer/") + name)) return shown;
  return nullptr;
}

void ObeyHint(Hands& hands) {
  const Object* hint = HintShown(hands);
  if (!hint) return;
  if (hint->name == "UIDragMe") return DragAsShown(hands, *hint);
  hands.tap(*hands.eyes().middleOf(*hint));
}

int FollowHints(Simulation& simulation, const Following& how) { return Follower(simulation, how).Follow(); }

}  // namespace talvora::playthrough

#include "client/ui/session/StartPopup.hpp"

#include <map>
#include <set>

#include "client/state/GameState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/session/StartSteps.hpp"

namespace talvora {
namespace {

bool IsMeantForPlayer(const StartStep& step) {
  return step.Whom == StartStep::For::Everybody || (Self().IsEventStart && !Game().IsTutorialEnd);
}

// The startup steps whose screens haven't been shown yet, by player. If the game restarts in the meantime, it shows
// them after the restart.
struct DueSteps {
  std::map<std::int64_t, std::set<std::size_t>> OfMember;
};

}  // namespace

void StartPopup::onCreated() {
  GameControl::Instance().Stopping.Add({this, [this] {
                                          stopRoutines(*this);
                                          destroy();
                                        }});
}

void StartPopup::AppendRequest() {
  for (const StartStep& step : StartSteps()) {
    if (!IsMeantForPlayer(step))
      answers_.emplace_back();
    else
      answers_.push_back(step.Request ? step.Request() : Future<bool>::of(true));
  }
}

bool StartPopup::isWaitResponse() const {
  return std::ranges::any_of(answers_, [](const auto& answer) { return answer && answer->running(); });
}

void StartPopup::StartState() { start(*this, ShowPopups()); }

// Shows no popups if the player has just finished the tutorial.
Routine StartPopup::ShowPopups() {
  const auto blocked = UIManager::Instance().BlockTouches(Layer::Sub);  // below the popups
  std::set<std::size_t>& due = World::current().service<DueSteps>().OfMember[Self().MemberId];
  for (std::size_t index = 0; index < answers_.size(); ++index)
    if (answers_[index] && co_await *answers_[index]) due.insert(index);
  while (!due.empty() && !Game().IsTutorialEnd)
    if (const auto show = StartSteps()[due.extract(due.begin()).value()].Show) co_await show();
  due.clear();
  std::exchange(OnFinish, nullptr)();
  destroy();
}

}  // namespace talvora

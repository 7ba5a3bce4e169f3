#include "apps/playthrough/runner/Playthrough.hpp"

#include <algorithm>
#include <cstdio>
#include <ostream>

#include "apps/playthrough/player/Script.hpp"
#include "apps/playthrough/runner/Amounts.hpp"
#include "apps/playthrough/runner/Entering.hpp"
#include "apps/playthrough/runner/Follow.hpp"
#include "apps/playthrough/runner/Footprint.hpp"
#include "apps/playthrough/runner/Roam.hpp"
#include "client/actions/social/Visits.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/ui/scenes/IVillage.hpp"
#include "peers/host/Peers.hpp"

namespace talvora::playthrough {
namespace {

constexpr std::chrono::hours GameZone{9};
constexpr int MaxRounds = 40;  // rounds of a loop

class Director {
 public:
  Director(const std::string& script, Simulation& simulation, std::ostream& report)
      : lines_(ScriptLine::allOf(script)), simulation_(simulation), report_(report) {
    simulation_.Checked = [this] { LookUp(); };
  }
  ~Director() { simulation_.Checked = nullptr; }

  void Play() { Play({0, lines_.size()}); }

 private:
  struct Block {
    std::size_t First, End;
  };
  struct Habit {
    ScriptLine Condition;
    Block Lines;
  };

  // Reads a copy of each line, because the lines of a loop are played repeatedly.
  void Play(Block block) {
    const std::size_t after = std::exchange(next_, block.First);
    while (next_ < block.End) {
      ScriptLine line = lines_[next_++];
      ScriptLine* const outer = std::exchange(line_, &line);
      try {
        PlayLine();
        simulation_.Check();
      } catch (const std::exception& failure) {
        throw ScriptFailure("line " + std::to_string(line.place()) + ", " + line.text() + ": " + failure.what());
      }
      line_ = outer;
    }
    next_ = after;
  }

  // Returns and skips the lines that are indented below the current line.
  Block TakeBlock() {
    const auto depth = [](const ScriptLine& line) { return line.text().find_first_not_of(" \t"); };
    const std::size_t first = next_;
    while (next_ < lines_.size() && depth(lines_[next_]) > depth(*line_)) ++next_;
    return {first, next_};
  }
  ScriptLine TakeCondition() {
    ScriptLine condition = *line_;
    while (!line_->atEnd()) line_->word();
    return condition;
  }
  bool IsMet(ScriptLine condition) {
    return isMet(condition, simulation_.Playing().Player(), [this](ScriptLine& line) { return Condition(line); });
  }

  void If() {
    const ScriptLine condition = TakeCondition();
    const Block block = TakeBlock();
    if (IsMet(condition)) Play(block);
  }
  void While() {
    const ScriptLine condition = TakeCondition();
    const Block block = TakeBlock();
    for (int round = 0; IsMet(condition); ++round) {
      if (round == MaxRounds) throw ScriptFailure("the loop doesn't end");
      Play(block);
    }
  }
  void Define() {
    const std::string name = line_->word();
    routines_.insert_or_assign(name, TakeBlock());
  }
  void Do() {
    const auto routine = routines_.find(line_->word());
    if (routine == routines_.end()) throw ScriptFailure("there is no block with this name");
    Play(routine->second);
  }
  void Whenever() {
    const ScriptLine condition = TakeCondition();
    habits_.push_back({condition, TakeBlock()});
  }

  // Runs the script's "whenever" blocks whose condition is met. Does nothing during a gesture.
  void LookUp() {
    if (isLookingUp_ || habits_.empty() || !simulation_.InHand().IsRunning() ||
        simulation_.Playing().Player().isTouching())
      return;
    isLookingUp_ = true;
    for (const Habit& habit : habits_)
      if (IsMet(habit.Condition)) Play(habit.Lines);
    isLookingUp_ = false;
  }

  void PlayLine() {
    static constexpr std::pair<std::string_view, void (Director::*)()> Commands[]{
        {"seed", &Director::Seed},         {"date", &Director::Date},
        {"client", &Director::Client},     {"screen", &Director::ScreenSize},
        {"language", &Director::Language}, {"development", &Director::Development},
        {"player", &Director::Player},     {"start", &Director::Start},
        {"enter", &Director::Enter},       {"quit", &Director::Quit},
        {"kill", &Director::Kill},         {"restart", &Director::Restart},
        {"pause", &Director::Pause},       {"resume", &Director::Resume},
        {"pass", &Director::Pass},         {"clock", &Director::MoveClock},
        {"offline", &Director::Offline},   {"online", &Director::Online},
        {"latency", &Director::Latency},   {"fault", &Director::AddFault},
        {"allow", &Director::Allow},       {"picture", &Director::Picture},
        {"agree", &Director::Compare},     {"roam", &Director::RoamAbout},
        {"visit", &Director::Visit},       {"travel", &Director::Travel},
        {"notices", &Director::Notices},   {"intro", &Director::Intro},
        {"owner", &Director::Owner},       {"unguided", &Director::Unguided},
        {"follow", &Director::Follow},     {"if", &Director::If},
        {"while", &Director::While},       {"whenever", &Director::Whenever},
        {"define", &Director::Define},     {"do", &Director::Do},
        {"rounds", &Director::Rounds}};
    for (const auto& [name, command] : Commands) {
      if (!line_->take(name)) continue;
      (this->*command)();
      return line_->end();
    }
    playLine(*line_, simulation_.Playing().Player(), [this](ScriptLine& line) { return Condition(line); });
  }

  ScriptCondition Condition(ScriptLine& line) {
    if (line.take("has")) return HasAmount(line);
    if (!line.take("ended")) return nullptr;
    return [this] {
      return simulation_.InHand().IsRunning() ? std::optional<std::string>("the game is still running") : std::nullopt;
    };
  }

  void Seed() { simulation_.SetSeed(static_cast<std::uint64_t>(line_->number())); }
  void Date() {
    using namespace std::chrono;
    const std::string day = line_->word(), text = day + " " + line_->word();
    int y = 0, m = 0, d = 0, hour = 0, minute = 0;
    const bool isWhole = std::sscanf(text.c_str(), "%4d-%2d-%2d %2d:%2d", &y, &m, &d, &hour, &minute) == 5;
    const year_month_day date = year(y) / m / d;
    if (!isWhole || !date.ok()) throw ScriptFailure("expected a date such as 2026-03-04 10:00");
    simulation_.SetTime(sys_days(date) + hours(hour) + minutes(minute) - GameZone);
  }

  void Client() { simulation_.TakeUp(line_->word()); }
  void ScreenSize() {
    int width = 0, height = 0;
    if (std::sscanf(line_->word().c_str(), "%4dx%4d", &width, &height) != 2 || width < 1 || height < 1)
      throw ScriptFailure("expected a size such as 1280x720");
    simulation_.InHand().SetScreen({width, height});
  }
  void Language() { simulation_.InHand().Language = line_->word(); }
  void Intro() { simulation_.InHand().TellsIntro = true; }
  void Owner() { simulation_.InHand().Owner = line_->word(); }
  void Development() {
    simulation_.InHand().IsDevelopment = true;
    simulation_.InHand().HasTeamServer = line_->take("team");
  }

  void Unguided() { simulation_.InHand().IsGuided = false; }

  void Player() {
    if (simulation_.InHand().WasStarted()) throw ScriptFailure("this client has been started already");
    std::string description = "like " + line_->word() + "\n";
    for (; next_ < lines_.size() && lines_[next_].isIndented(); ++next_) {
      ScriptLine& adjustment = lines_[next_];
      if (adjustment.take("language"))
        simulation_.InHand().Language = adjustment.word();
      else
        description += adjustment.text() + "\n";
    }
    try {
      simulation_.Servers().PrepareNextPlayer(description);
    } catch (const std::invalid_argument& mistake) {
      throw ScriptFailure(mistake.what());
    }
    simulation_.InHand().BringDownloads();
    Enter();
  }

  void Start() { simulation_.InHand().Start(simulation_.Servers()); }
  // Pauses the "whenever" blocks, because EnterGame answers the popups itself.
  void Enter() {
    isLookingUp_ = true;
    EnterGame(simulation_);
    isLookingUp_ = false;
  }
  void Quit() { simulation_.InHand().Quit(); }
  void Kill() { simulation_.InHand().Kill(); }
  void Restart() {
    Quit();
    Start();
    Enter();
  }
  void Pause() { simulation_.Playing().Game().pause(); }
  void Resume() {
    simulation_.Playing().Game().resume();
    simulation_.Frame();
  }

  std::chrono::milliseconds Duration() {
    static const std::map<std::string, double> secondsOf{{"second", 1}, {"minute", 60}, {"hour", 3600}, {"day", 86400}};
    const double count = line_->number();
    std::string unit = line_->word();
    if (unit.ends_with('s')) unit.pop_back();
    if (!secondsOf.contains(unit)) throw ScriptFailure("expected seconds, minutes, hours or days");
    return std::chrono::milliseconds(std::llround(count * secondsOf.at(unit) * 1000));
  }
  void Pass() {
    const auto time = Duration();
    if (time.count() < 0) throw ScriptFailure("the time can't be negative");
    simulation_.Pass(time);
    simulation_.Frame();
  }
  void MoveClock() { simulation_.InHand().MoveClock(Duration()); }

  void Offline() { simulation_.InHand().SetOnline(false); }
  void Online() { simulation_.InHand().SetOnline(true); }
  void Latency() { simulation_.InHand().SetLatency(line_->number()); }
  void Notices() { simulation_.Servers().PostNotices(); }
  void AddFault() {
    Peers& servers = simulation_.Servers();
    if (line_->take("none")) return servers.Game().Faults.Clear();
    if (line_->take("chat")) return servers.Chat().DropConnections();
    const auto kind = FaultNamed(line_->word());
    if (!kind) throw ScriptFailure("there is no such kind of fault");
    Fault fault{.What = *kind, .Value = static_cast<int>(line_->takeNumber().value_or(0))};
    if (line_->take("for")) fault.Request = line_->word();
    if (line_->take("times")) fault.Times = static_cast<int>(line_->number());
    if (line_->take("always")) fault.Times = 0;
    if (line_->take("onein")) fault.OneIn = static_cast<int>(line_->number());
    servers.Game().Faults.Add(fault);
  }
  void Allow() {
    Watch& watch = simulation_.Watching();
    if (line_->take("error")) return watch.AllowError(line_->word());
    if (line_->take("key")) return watch.AllowKey(line_->word());
    if (line_->take("stop")) return watch.AllowStop();
    throw ScriptFailure("expected \"error\", \"key\" or \"stop\"");
  }

  void Visit() {
    Hands& player = simulation_.Playing().Player();
    const auto& friends = Friends().All();
    const auto host = std::ranges::find(friends, line_->word(), &FriendState::Friend::Name);
    if (host == friends.end()) throw ScriptFailure("the player has no such friend");
    const Reply<> reply = Actions::Visit((*host)->UserId);
    while (reply.running()) player.wait(0.1);
    if (!reply.value()) throw ScriptFailure("the server has refused the visit");
    auto& maps = Maps();
    // makes the current map the previous one, to which the player returns
    maps.SetCurrentMapId(maps.GetCurrentMapId());
    IVillage::Required().LoadFriendVillage();
  }

  void Travel() { TravelTo(simulation_, line_->word()); }
  void Picture() { simulation_.TakePicture(line_->word()); }
  void Compare() {
    isLookingUp_ = true;
    Agree(simulation_);
    isLookingUp_ = false;
  }
  void Follow() {
    Following how;
    if (line_->take("to")) how.Goal = line_->word();
    if (line_->take("straying")) how.StrayTaps = static_cast<int>(line_->number());
    if (line_->take("pictures")) how.Pictures = line_->word();
    const int followed = FollowHints(simulation_, how);
    report_ << "followed " << followed << " hints\n";
  }
  void RoamAbout() {
    const auto count = static_cast<int>(line_->number());
    const auto seed = static_cast<std::uint64_t>(line_->number());
    const int kills = line_->take("killed") ? static_cast<int>(line_->number()) : 0;
    const std::set<std::string> screens = Roam(simulation_, count, seed, kills);
    report_ << "screens seen while roaming:";
    for (const std::string& screen : screens) report_ << " " << screen;
    report_ << "\n";
  }

  // Returns the smallest footprint within a second, since other threads may allocate memory for a moment.
  Footprint LowestFootprint() {
    const World& world = simulation_.Playing().Game().world();
    Footprint lowest = Footprint::Of(world);
    for (int frame = 0; frame < 30; ++frame) {
      simulation_.Frame();
      const Footprint now = Footprint::Of(world);
      lowest = {std::min(lowest.Objects, now.Objects), std::min(lowest.Bytes, now.Bytes)};
    }
    return lowest;
  }

  void Rounds() {
    const auto count = static_cast<int>(line_->number());
    const Block round = TakeBlock();
    Footprint early;  // after the second round, since the first one fills caches
    for (int i = 1; i <= count; ++i) {
      Play(round);
      const Footprint now = LowestFootprint();
      if (i <= 2) early = now;
      if (i == count) now.CheckAgainst(early, count - 2);
    }
  }

  std::vector<ScriptLine> lines_;
  std::size_t next_ = 0;
  ScriptLine* line_ = nullptr;
  std::map<std::string, Block> routines_;
  std::vector<Habit> habits_;
  bool isLookingUp_ = false;
  Simulation& simulation_;
  std::ostream& report_;
};

}  // namespace

void PlayThrough(const std::string& script, Simulation& simulation, std::ostream& report) {
  Director(script, simulation, report).Play();
}

}  // namespace talvora::playthrough

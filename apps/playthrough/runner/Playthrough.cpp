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
      : lines_(ScriptLine::parseAll(script)), simulation_(simulation), report_(report) {
    simulation_.Checked = [this] { PlayHabits(); };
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

  // Plays copies of the lines, because reading a line removes its words. Otherwise, loops could only run once.
  void Play(Block block) {
    const std::size_t after = std::exchange(next_, block.First);
    while (next_ < block.End) {
      ScriptLine line = lines_[next_++];
      ScriptLine* const outer = std::exchange(line_, &line);
      try {
        PlayLine();
        simulation_.Check();
      } catch (const std::exception& failure) {
        throw ScriptFailure("line " + std::to_string(line.lineNumber()) + ", " + line.text() + ": " + failure.what());
      }
      line_ = outer;
    }
    next_ = after;
  }

  // Returns and skips the lines that are indented below the current line.
  Block ReadBlock() {
    const auto depth = [](const ScriptLine& line) { return line.text().find_first_not_of(" \t"); };
    const std::size_t first = next_;
    while (next_ < lines_.size() && depth(lines_[next_]) > depth(*line_)) ++next_;
    return {first, next_};
  }
  ScriptLine ReadCondition() {
    ScriptLine condition = *line_;
    while (!line_->atEnd()) line_->takeWord();
    return condition;
  }
  bool IsMet(ScriptLine condition) {
    return isMet(condition, simulation_.StartedDevice().Player(), [this](ScriptLine& line) { return Condition(line); });
  }

  void PlayIf() {
    const ScriptLine condition = ReadCondition();
    const Block block = ReadBlock();
    if (IsMet(condition)) Play(block);
  }
  void PlayWhile() {
    const ScriptLine condition = ReadCondition();
    const Block block = ReadBlock();
    for (int round = 0; IsMet(condition); ++round) {
      if (round == MaxRounds) throw ScriptFailure("the loop doesn't end");
      Play(block);
    }
  }
  void DefineRoutine() {
    const std::string name = line_->takeWord();
    routines_.insert_or_assign(name, ReadBlock());
  }
  void PlayRoutine() {
    const auto routine = routines_.find(line_->takeWord());
    if (routine == routines_.end()) throw ScriptFailure("there is no block with this name");
    Play(routine->second);
  }
  void AddHabit() {
    const ScriptLine condition = ReadCondition();
    habits_.push_back({condition, ReadBlock()});
  }

  // Runs the script's "whenever" blocks whose condition is met. Does nothing during a gesture.
  void PlayHabits() {
    if (isLookingUp_ || habits_.empty() || !simulation_.CurrentDevice().IsRunning() ||
        simulation_.StartedDevice().Player().isTouching())
      return;
    isLookingUp_ = true;
    for (const Habit& habit : habits_)
      if (IsMet(habit.Condition)) Play(habit.Lines);
    isLookingUp_ = false;
  }

  void PlayLine() {
    static constexpr std::pair<std::string_view, void (Director::*)()> Commands[]{
        {"seed", &Director::SetSeed},
        {"date", &Director::SetDate},
        {"client", &Director::Client},
        {"screen", &Director::SetScreenSize},
        {"language", &Director::Language},
        {"development", &Director::EnableDevelopment},
        {"player", &Director::Player},
        {"start", &Director::Start},
        {"enter", &Director::Enter},
        {"quit", &Director::Quit},
        {"kill", &Director::Kill},
        {"restart", &Director::Restart},
        {"pause", &Director::Pause},
        {"resume", &Director::Resume},
        {"pass", &Director::PassTime},
        {"clock", &Director::MoveClock},
        {"offline", &Director::GoOffline},
        {"online", &Director::GoOnline},
        {"latency", &Director::SetLatency},
        {"fault", &Director::AddFault},
        {"allow", &Director::AllowFailure},
        {"picture", &Director::TakePicture},
        {"agree", &Director::Compare},
        {"roam", &Director::RunRoam},
        {"visit", &Director::VisitFriend},
        {"travel", &Director::Travel},
        {"notices", &Director::PostNotices},
        {"intro", &Director::Intro},
        {"owner", &Director::SetOwner},
        {"unguided", &Director::DisableGuide},
        {"follow", &Director::Follow},
        {"if", &Director::PlayIf},
        {"while", &Director::PlayWhile},
        {"whenever", &Director::AddHabit},
        {"define", &Director::DefineRoutine},
        {"do", &Director::PlayRoutine},
        {"rounds", &Director::PlayRounds}};
    for (const auto& [name, command] : Commands) {
      if (!line_->take(name)) continue;
      (this->*command)();
      return line_->end();
    }
    playLine(*line_, simulation_.StartedDevice().Player(), [this](ScriptLine& line) { return Condition(line); });
  }

  ScriptCondition Condition(ScriptLine& line) {
    if (line.take("has")) return ReadAmountCondition(line);
    if (!line.take("ended")) return nullptr;
    return [this] {
      return simulation_.CurrentDevice().IsRunning() ? std::optional<std::string>("the game is still running")
                                                     : std::nullopt;
    };
  }

  void SetSeed() { simulation_.SetSeed(static_cast<std::uint64_t>(line_->number())); }
  void SetDate() {
    using namespace std::chrono;
    const std::string day = line_->takeWord(), text = day + " " + line_->takeWord();
    int y = 0, m = 0, d = 0, hour = 0, minute = 0;
    const bool isWhole = std::sscanf(text.c_str(), "%4d-%2d-%2d %2d:%2d", &y, &m, &d, &hour, &minute) == 5;
    const year_month_day date = year(y) / m / d;
    if (!isWhole || !date.ok()) throw ScriptFailure("expected a date such as 2026-03-04 10:00");
    simulation_.SetTime(sys_days(date) + hours(hour) + minutes(minute) - GameZone);
  }

  void Client() { simulation_.SelectDevice(line_->takeWord()); }
  void SetScreenSize() {
    int width = 0, height = 0;
    if (std::sscanf(line_->takeWord().c_str(), "%4dx%4d", &width, &height) != 2 || width < 1 || height < 1)
      throw ScriptFailure("expected a size such as 1280x720");
    simulation_.CurrentDevice().SetScreen({width, height});
  }
  void Language() { simulation_.CurrentDevice().Language = line_->takeWord(); }
  void Intro() { simulation_.CurrentDevice().TellsIntro = true; }
  void SetOwner() { simulation_.CurrentDevice().Owner = line_->takeWord(); }
  void EnableDevelopment() {
    simulation_.CurrentDevice().IsDevelopment = true;
    simulation_.CurrentDevice().HasTeamServer = line_->take("team");
  }

  void DisableGuide() { simulation_.CurrentDevice().IsGuided = false; }

  void Player() {
    if (simulation_.CurrentDevice().WasStarted()) throw ScriptFailure("this client has been started already");
    std::string description = "like " + line_->takeWord() + "\n";
    for (; next_ < lines_.size() && lines_[next_].isIndented(); ++next_) {
      ScriptLine& adjustment = lines_[next_];
      if (adjustment.take("language"))
        simulation_.CurrentDevice().Language = adjustment.takeWord();
      else
        description += adjustment.text() + "\n";
    }
    try {
      simulation_.Servers().PrepareNextPlayer(description);
    } catch (const std::invalid_argument& mistake) {
      throw ScriptFailure(mistake.what());
    }
    simulation_.CurrentDevice().InstallDownloads();
    Enter();
  }

  void Start() { simulation_.CurrentDevice().Start(simulation_.Servers()); }
  // EnterGame answers all popups itself, so the script's "whenever" blocks must not run in the meantime.
  void Enter() {
    isLookingUp_ = true;
    EnterGame(simulation_);
    isLookingUp_ = false;
  }
  void Quit() { simulation_.CurrentDevice().Quit(); }
  void Kill() { simulation_.CurrentDevice().Kill(); }
  void Restart() {
    Quit();
    Start();
    Enter();
  }
  void Pause() { simulation_.StartedDevice().Game().pause(); }
  void Resume() {
    simulation_.StartedDevice().Game().resume();
    simulation_.Frame();
  }

  std::chrono::milliseconds Duration() {
    static const std::map<std::string, double> secondsOf{{"second", 1}, {"minute", 60}, {"hour", 3600}, {"day", 86400}};
    const double count = line_->number();
    std::string unit = line_->takeWord();
    if (unit.ends_with('s')) unit.pop_back();
    if (!secondsOf.contains(unit)) throw ScriptFailure("expected seconds, minutes, hours or days");
    return std::chrono::milliseconds(std::llround(count * secondsOf.at(unit) * 1000));
  }
  void PassTime() {
    const auto time = Duration();
    if (time.count() < 0) throw ScriptFailure("the time can't be negative");
    simulation_.AdvanceClock(time);
    simulation_.Frame();
  }
  void MoveClock() { simulation_.CurrentDevice().MoveClock(Duration()); }

  void GoOffline() { simulation_.CurrentDevice().SetOnline(false); }
  void GoOnline() { simulation_.CurrentDevice().SetOnline(true); }
  void SetLatency() { simulation_.CurrentDevice().SetLatency(line_->number()); }
  void PostNotices() { simulation_.Servers().PostNotices(); }
  void AddFault() {
    Peers& servers = simulation_.Servers();
    if (line_->take("none")) return servers.Game().Faults.Clear();
    if (line_->take("chat")) return servers.Chat().DropConnections();
    const auto kind = ParseFaultKind(line_->takeWord());
    if (!kind) throw ScriptFailure("there is no such kind of fault");
    Fault fault{.What = *kind, .Value = static_cast<int>(line_->takeNumber().value_or(0))};
    if (line_->take("for")) fault.Request = line_->takeWord();
    if (line_->take("times")) fault.Times = static_cast<int>(line_->number());
    if (line_->take("always")) fault.Times = 0;
    if (line_->take("onein")) fault.OneIn = static_cast<int>(line_->number());
    servers.Game().Faults.Add(fault);
  }
  void AllowFailure() {
    ErrorChecker& checker = simulation_.GetErrorChecker();
    if (line_->take("error")) return checker.AllowError(line_->takeWord());
    if (line_->take("key")) return checker.AllowKey(line_->takeWord());
    if (line_->take("stop")) return checker.AllowStop();
    throw ScriptFailure("expected \"error\", \"key\" or \"stop\"");
  }

  void VisitFriend() {
    InputSimulator& player = simulation_.StartedDevice().Player();
    const auto& friends = Friends().All();
    const auto host = std::ranges::find(friends, line_->takeWord(), &FriendState::Friend::Name);
    if (host == friends.end()) throw ScriptFailure("the player has no such friend");
    const Reply<> reply = Actions::Visit((*host)->UserId);
    while (reply.running()) player.wait(0.1);
    if (!reply.value()) throw ScriptFailure("the server has refused the visit");
    auto& maps = Maps();
    // SetCurrentMapId also stores the current map as the previous one, to which the player returns after the visit.
    maps.SetCurrentMapId(maps.GetCurrentMapId());
    IVillage::Required().LoadFriendVillage();
  }

  void Travel() { TravelTo(simulation_, line_->takeWord()); }
  void TakePicture() { simulation_.TakePicture(line_->takeWord()); }
  void Compare() {
    isLookingUp_ = true;
    CompareWithServer(simulation_);
    isLookingUp_ = false;
  }
  void Follow() {
    FollowOptions how;
    if (line_->take("to")) how.Goal = line_->takeWord();
    if (line_->take("straying")) how.StrayTaps = static_cast<int>(line_->number());
    if (line_->take("pictures")) how.Pictures = line_->takeWord();
    const int followed = FollowHints(simulation_, how);
    report_ << "followed " << followed << " hints\n";
  }
  void RunRoam() {
    const auto count = static_cast<int>(line_->number());
    const auto seed = static_cast<std::uint64_t>(line_->number());
    const int kills = line_->take("killed") ? static_cast<int>(line_->number()) : 0;
    const std::set<std::string> screens = Roam(simulation_, count, seed, kills);
    report_ << "screens seen while roaming:";
    for (const std::string& screen : screens) report_ << " " << screen;
    report_ << "\n";
  }

  // Measures the memory use for a second and returns the lowest values, because other threads may allocate memory for a
  // moment.
  Footprint MeasureLowestFootprint() {
    const World& world = simulation_.StartedDevice().Game().world();
    Footprint lowest = Footprint::Measure(world);
    for (int frame = 0; frame < 30; ++frame) {
      simulation_.Frame();
      const Footprint now = Footprint::Measure(world);
      lowest = {std::min(lowest.Objects, now.Objects), std::min(lowest.Bytes, now.Bytes)};
    }
    return lowest;
  }

  void PlayRounds() {
    const auto count = static_cast<int>(line_->number());
    const Block round = ReadBlock();
    Footprint early;  // after the second round, since the first one fills caches
    for (int i = 1; i <= count; ++i) {
      Play(round);
      const Footprint now = MeasureLowestFootprint();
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

#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/base/Masked.hpp"
#include "engine/scene/Ref.hpp"

namespace talvora {

struct Proto_Dungeon;

// Which dungeons are open to the player.
class DungeonState {
 public:
  class Dungeon : public Tracked {
   public:
    enum class State : std::int32_t { Unlocked = 1, Regen = 2, Max = 3, Min = 1 };

    Dungeon(std::int32_t id, State state) : id_(id), state_(state) {}

    std::int32_t GetId() const { return id_; }
    // A closed dungeon opens again when its regeneration time is reached.
    State GetState() const;
    void SetState(State state) { state_ = state; }
    std::uint64_t GetRegenTime() const { return regenTime_; }  // Unix seconds
    void SetRegenTime(std::uint64_t time) { regenTime_ = time; }
    std::uint64_t GetRemainTime() const;  // seconds
    // Closes the dungeon until `regenTime`.
    void Clear(std::uint64_t regenTime);

   private:
    Masked<std::int32_t> id_;
    State state_;
    Masked<std::uint64_t> regenTime_;
  };

  class DungeonManager {
   public:
    // Opens all dungeons in the tables, except those that the server lists as closed.
    void SetDungeons(const std::vector<Proto_Dungeon>& records);
    // Does nothing if the dungeon has already been added.
    void AddDungeon(const Dungeon& dungeon) { dungeons_.try_emplace(dungeon.GetId(), dungeon); }
    Dungeon* GetDungeon(std::int32_t id);  // null if not found

   private:
    std::map<std::int32_t, Dungeon> dungeons_;
  };

  DungeonManager& GetDungeonManager() const { return *dungeons_; }

 protected:
  void ResetDungeons() { dungeons_ = std::make_unique<DungeonManager>(); }

 private:
  std::unique_ptr<DungeonManager> dungeons_ = std::make_unique<DungeonManager>();
};

DungeonState::DungeonManager& Dungeons();

}  // namespace talvora

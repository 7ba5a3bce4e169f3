#pragma once

#include <map>
#include <vector>

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/RowKinds.hpp"

namespace talvora {

struct Proto_Buff;

// The player's temporary bonuses.
class PlayerBuffs {
 public:
  class Buff {
   public:
    Buff(std::int32_t id, BuffType type, std::uint64_t finishTime) : id_(id), type_(type), finishTime_(finishTime) {}
    std::int32_t GetId() const { return id_; }
    BuffType GetBuffType() const { return type_; }
    std::uint64_t GetFinishTime() const { return finishTime_; }  // Unix seconds
    void SetFinishTime(std::uint64_t finishTime) { finishTime_ = finishTime; }
    bool IsActive() const { return finishTime_ > Timer::GetUnixTime(); }

   private:
    std::int32_t id_;
    BuffType type_;
    std::uint64_t finishTime_;
  };

  void SetBuff(const std::vector<Proto_Buff>& buffs);
  void AddBuff(std::int32_t id, std::uint64_t finishTime);
  bool HasBuff(std::int32_t id) const;  // true even if expired
  bool HasBuff(BuffType type) const;    // true only if active
  // Null if the buff isn't active.
  const Buff* GetBuff(std::int32_t id) const;
  // Return the sum over all active buffs of this type.
  std::int32_t GetBuffValue01(BuffType type) const;
  std::int32_t GetBuffValue02(BuffType type) const;
  std::uint64_t GetBuffCartSpeedFinishTime() const;

 private:
  std::map<BuffType, std::map<std::int32_t, Buff>> buffs_;
};

}  // namespace talvora

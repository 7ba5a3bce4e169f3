/*
 * Moves experience into levels for piggies and players, and scales amounts by a buff's percentage.
 */
#include "client/state/rules/Growth.hpp"

namespace talvora {

bool AddPiggyExp(Growth& piggy, std::int64_t exp, const RequiredExp& needed) {
  const std::int64_t need = needed(piggy.Level);
  if (need <= 0) return false;
  piggy.Exp += exp;
  if (piggy.Exp < need) return false;
  piggy.Exp -= need;
  ++piggy.Level;
  // A piggy that has just reached the last level keeps no remainder. Otherwise, with 90 of 100,
  // adding 30 leaves 20 towards the next.
  if (needed(piggy.Level) <= 0) piggy.Exp = 0;
  return true;
}

bool LevelUpPlayer(Growth& player, std::int32_t maxLevel, const RequiredExp& needed) {
  const std::int64_t need = needed(player.Level);
  if (player.Level >= maxLevel || need <= 0 || player.Exp < need) return false;
  ++player.Level;
  player.Exp = player.Level >= maxLevel ? 0 : player.Exp - need;
  return true;
}

std::int64_t ApplyBuff(std::int64_t amount, std::int64_t percent) {
  return percent > 0 ? amount * percent / 100 : amount;
}

}  // namespace talvora

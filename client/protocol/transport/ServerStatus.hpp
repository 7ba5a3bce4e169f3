#pragma once

namespace talvora {

// The HTTP statuses of the game server.
namespace ServerStatus {

inline constexpr int Malformed = 400, Unauthorized = 401, TooOld = 409;
inline constexpr int UpgradeRequired = 426;  // the client's game data is outdated
inline constexpr int LoggedInElsewhere = 445, Kicked = 446;
inline constexpr int Broken = 500, Maintenance = 503;

}  // namespace ServerStatus

}  // namespace talvora

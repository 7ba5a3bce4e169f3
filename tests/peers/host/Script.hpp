#pragma once

#include <cstdint>

// What the scripted player and its test agree on. Each step is an AddFriendRequest for the member of its number.
namespace talvora::Script {

constexpr std::int64_t Member = 42;
constexpr int Finished = 0, Lost = 3;  // exit codes

// Two of three steps need no answer.
constexpr bool IsDeferred(std::int64_t step) { return step * 7 % 3 != 0; }

}  // namespace talvora::Script

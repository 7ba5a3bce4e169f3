#pragma once

#include <cstdint>

// Shared by the scripted player and its test. Each step sends an AddFriendRequest with the step's number as the member.
namespace talvora::Script {

constexpr std::int64_t Member = 42;
constexpr int Finished = 0, Lost = 3;  // exit codes

// True for steps that don't need an answer, which are two of three.
constexpr bool IsDeferred(std::int64_t step) { return step * 7 % 3 != 0; }

}  // namespace talvora::Script

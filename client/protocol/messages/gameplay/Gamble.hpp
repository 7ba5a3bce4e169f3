#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct ChallengeGambleResponse final : XDR::Message<ChallengeGambleResponse, 124507050> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct ChallengeGambleRequest final : XDR::Message<ChallengeGambleRequest, 163434794> {
  using Response = ChallengeGambleResponse;
  XDR_FIELDS()
};

struct EnterGambleResponse final : XDR::Message<EnterGambleResponse, 251109018> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t remainCount{};
  XDR_FIELDS(ResultCode, ErrorMessage, remainCount)
};

struct EnterGambleRequest final : XDR::Message<EnterGambleRequest, 15214170> {
  using Response = EnterGambleResponse;
  XDR_FIELDS()
};

struct ProcessGambleByGemResponse final : XDR::Message<ProcessGambleByGemResponse, 238440378> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct ProcessGambleResponse final : XDR::Message<ProcessGambleResponse, 184532842> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t goldstar{};  // gold won, negative if lost
  std::int32_t SuccessiveCount{};
  std::int32_t SolutionCount{};
  XDR_FIELDS(ResultCode, ErrorMessage, goldstar, SuccessiveCount, SolutionCount)
};

struct ProcessGambleRequest final : XDR::Message<ProcessGambleRequest, 254677130> {
  using Response = ProcessGambleResponse;
  XDR_FIELDS()
};

// Pays and plays in one step, so the response contains the result.
struct ProcessGambleByGemRequest final : XDR::Message<ProcessGambleByGemRequest, 23868762> {
  using Response = ProcessGambleResponse;
  XDR_FIELDS()
};

}  // namespace talvora

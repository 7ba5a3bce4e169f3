#pragma once

#include <cstdint>
#include <string>
#include <utility>

#include "client/sdk/platform/bridge/KIVOResultCode.hpp"

namespace talvora {

// The result of a platform call.
class KIVOResult {
 public:
  KIVOResult() = default;
  KIVOResult(std::int32_t code, std::string message, std::int32_t detailCode = 0, std::string domain = {})
      : code_(code), detailCode_(detailCode), message_(std::move(message)), domain_(std::move(domain)) {}

  bool IsSuccess() const { return code_ == KIVO_RESULT_CODE_SUCCESS; }
  std::int32_t GetCode() const { return code_; }
  std::int32_t GetDetailCode() const { return detailCode_; }
  const std::string& GetMessage() const { return message_; }
  const std::string& GetDetail() const { return message_; }
  const std::string& GetDomain() const { return domain_; }  // the part of the platform that answered

 private:
  std::int32_t code_ = KIVO_RESULT_CODE_SUCCESS, detailCode_ = 0;
  std::string message_, domain_;
};

}  // namespace talvora

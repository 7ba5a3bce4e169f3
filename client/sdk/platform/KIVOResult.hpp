#pragma once

#include <cstdint>
#include <string>
#include <utility>

namespace talvora {

// How a call to the platform ended.
class KIVOResult {
 public:
  // Codes that the game treats in its own way.
  enum Code : std::int32_t {
    Success = 0,
    Timeout = 4098,
    NotInitialized = 4101,
    GameInfoFail = 8193,  // up to InspectionClose: the platform doesn't let the player in now
    InspectionClose = 8206,
    WaitingLogin = 12289,
    AlreadyLogin = 12291,
    LoginFail = 16385,
    UserCanceled = 16389,
    UnknownError = 61440,
    InternalError = 61441,
    AlreadyMappedAccountToSno = 1310829,
  };

  KIVOResult() = default;
  KIVOResult(std::int32_t code, std::string message, std::int32_t detailCode = 0, std::string domain = {})
      : code_(code), detailCode_(detailCode), message_(std::move(message)), domain_(std::move(domain)) {}

  bool IsSuccess() const { return code_ == Success; }
  std::int32_t GetCode() const { return code_; }
  std::int32_t GetDetailCode() const { return detailCode_; }
  const std::string& GetMessage() const { return message_; }
  const std::string& GetDomain() const { return domain_; }  // the part of the platform that answered

 private:
  std::int32_t code_ = Success, detailCode_ = 0;
  std::string message_, domain_;
};

}  // namespace talvora

#pragma once

#include <cstdint>
#include <string>
#include <utility>

#include "client/sdk/platform/bridge/KIVOResultCode.hpp"

namespace talvora {

// How a call to the platform ended.
class KIVOResult {
 public:
  // Codes that the game treats in its own way.
  enum Code : std::int32_t {
    Success = KIVO_RESULT_CODE_SUCCESS,
    Timeout = KIVO_RESULT_CODE_TIMEOUT,
    NotInitialized = KIVO_RESULT_CODE_NOT_INITIALIZED,
    GameInfoFail = KIVO_RESULT_CODE_GAMEINFO_FAIL,  // up to InspectionClose: the platform doesn't let the player in now
    InspectionClose = KIVO_RESULT_CODE_INSPECTION_CLOSE,
    WaitingLogin = KIVO_RESULT_CODE_WAITING_LOGIN,
    AlreadyLogin = KIVO_RESULT_CODE_ALREADY_LOGIN,
    LoginFail = KIVO_RESULT_CODE_LOGIN_FAIL,
    UserCanceled = KIVO_RESULT_CODE_USER_CANCELED,
    UnknownError = KIVO_RESULT_CODE_UNKNOWN_ERROR,
    InternalError = KIVO_RESULT_CODE_INTERNAL_ERROR,
    AlreadyMappedAccountToSno = KIVO_RESULT_CODE_ALREADY_MAPPED_ACCOUNT_TO_SNO,
  };

  KIVOResult() = default;
  KIVOResult(std::int32_t code, std::string message, std::int32_t detailCode = 0, std::string domain = {})
      : code_(code), detailCode_(detailCode), message_(std::move(message)), domain_(std::move(domain)) {}

  bool IsSuccess() const { return code_ == Success; }
  std::int32_t GetCode() const { return code_; }
  std::int32_t GetDetailCode() const { return detailCode_; }
  const std::string& GetMessage() const { return message_; }
  const std::string& GetDetail() const { return message_; }
  const std::string& GetDomain() const { return domain_; }  // the part of the platform that answered

 private:
  std::int32_t code_ = Success, detailCode_ = 0;
  std::string message_, domain_;
};

}  // namespace talvora

#pragma once

#include <exception>
#include <optional>
#include <string>

// Sends records to our log and crash service. All functions return immediately, and records may get lost.
namespace talvora::Skelda {

enum SkeldaErrorType { INIT_SUCCESS = 0, INITIALIZATION_FAIL = 101 };

struct Result {
  bool IsSuccessful = false;
  int ResultCode = INITIALIZATION_FAIL;
  std::optional<std::string> ResultString;
  std::string ToString() const;
};

// Starts to report errors automatically, and sends the crashes of earlier runs. The Send functions also work without
// this call.
Result Initialize();
void Destroy();  // only resets IsInitialized; errors are still reported
bool IsInitialized();

void SendInfo(const std::string& message);
void SendDebug(const std::string& message);
void SendWarn(const std::string& message);
void SendFatal(const std::string& message);
void SendError(const std::string& message);
// These functions also report an exception. The service counts such a record as a crash, and a new session begins.
void SendInfo(const std::string& message, const std::exception& exception);
void SendDebug(const std::string& message, const std::exception& exception);
void SendWarn(const std::string& message, const std::exception& exception);
void SendFatal(const std::string& message, const std::exception& exception);
void SendError(const std::string& message, const std::exception& exception);

// Custom fields are added to all later records. Names that the service reserves are ignored.
void AddCustomField(const std::string& name, const std::string& value);
void RemoveCustomField(const std::string& name);
void RemoveAllCustomField();
void SetUserID(const std::string& userId);
void SetLogSource(const std::string& source);
void SetLogType(const std::string& type);
std::string GetUserID();
std::string GetLogSource();
std::string GetLogType();

}  // namespace talvora::Skelda

#pragma once

#include <exception>
#include <optional>
#include <string>

// The game's way to the maker's log-and-crash service. A send returns at once, and its record may be lost.
namespace talvora::Skelda {

enum SkeldaErrorType { INIT_SUCCESS = 0, INITIALIZATION_FAIL = 101 };

struct Result {
  bool IsSuccessful = false;
  int ResultCode = INITIALIZATION_FAIL;
  std::optional<std::string> ResultString;
  std::string ToString() const;
};

// From then on errors are reported by themselves. Each success also sends the crashes of earlier runs. Sends need none.
Result Initialize();
void Destroy();  // undoes nothing, but lets the next Initialize announce the session and probe again
bool IsInitialized();

void SendInfo(const std::string& message);
void SendDebug(const std::string& message);
void SendWarn(const std::string& message);
void SendFatal(const std::string& message);
void SendError(const std::string& message);
// These count as a crash, after which a new session begins.
void SendInfo(const std::string& message, const std::exception& exception);
void SendDebug(const std::string& message, const std::exception& exception);
void SendWarn(const std::string& message, const std::exception& exception);
void SendFatal(const std::string& message, const std::exception& exception);
void SendError(const std::string& message, const std::exception& exception);

// They go with every later record. Names that the service uses itself are ignored.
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

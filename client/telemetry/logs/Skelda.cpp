/*
 * Offers plain functions for logging and forwards them to the one SkeldaManager. Initialize runs
 * the manager's start-up, then sets the flag in Facade and lets SkeldaQueue send the crashes
 * stored on disk. Among these functions, the flag changes only what Initialize does: the Send and
 * field functions don't check it, so they work before Initialize and after Destroy.
 */
#include "client/telemetry/logs/Skelda.hpp"

#include "client/foundation/Singleton.hpp"
#include "client/telemetry/logs/SkeldaManager.hpp"
#include "client/telemetry/logs/SkeldaQueue.hpp"

namespace talvora::Skelda {
namespace {

struct Facade : Singleton<Facade> {
  bool IsInitialized = false;
};

SkeldaManager& Manager() { return SkeldaManager::Instance(); }

}  // namespace

std::string Result::ToString() const {
  return std::string("isSuccessful=") + (IsSuccessful ? "True" : "False") +
         ", resultCode=" + std::to_string(ResultCode) + ", resultString=" + ResultString.value_or("");
}

Result Initialize() {
  // Once the flag is set, a further call skips Init but still empties the queue. A failed Init
  // returns before Dequeue, so stored crashes stay on disk for a later attempt.
  if (!IsInitialized() && !Manager().Init()) return {false, INITIALIZATION_FAIL, "Initialization failed"};
  Facade::Instance().IsInitialized = true;
  SkeldaQueue::Instance().Dequeue();
  return {true, INIT_SUCCESS};
}

void Destroy() { Facade::Instance().IsInitialized = false; }
bool IsInitialized() { return Facade::Instance().IsInitialized; }

void SendInfo(const std::string& message) { Manager().Info(message); }
void SendDebug(const std::string& message) { Manager().Debug(message); }
void SendWarn(const std::string& message) { Manager().Warn(message); }
void SendFatal(const std::string& message) { Manager().Fatal(message); }
void SendError(const std::string& message) { Manager().Error(message); }

// The exception has to exist only during the call, because the manager copies its type name and
// message into strings before it returns.
void SendInfo(const std::string& message, const std::exception& exception) { Manager().Info(message, &exception); }
void SendDebug(const std::string& message, const std::exception& exception) { Manager().Debug(message, &exception); }
void SendWarn(const std::string& message, const std::exception& exception) { Manager().Warn(message, &exception); }
void SendFatal(const std::string& message, const std::exception& exception) { Manager().Fatal(message, &exception); }
void SendError(const std::string& message, const std::exception& exception) { Manager().Error(message, &exception); }

void AddCustomField(const std::string& name, const std::string& value) { Manager().AddCustomField(name, value); }
void RemoveCustomField(const std::string& name) { Manager().RemoveCustomField(name); }
void RemoveAllCustomField() { Manager().RemoveAllCustomFields(); }
void SetUserID(const std::string& userId) { AddCustomField("UserID", userId); }
void SetLogSource(const std::string& source) { AddCustomField("logSource", source); }
void SetLogType(const std::string& type) { AddCustomField("logType", type); }
std::string GetUserID() { return Manager().GetFieldValue("UserID"); }
std::string GetLogSource() { return Manager().GetFieldValue("logSource"); }
// Looks at custom fields only, so it doesn't return the "HANDLED" that the manager keeps as a
// system field.
std::string GetLogType() { return Manager().GetFieldValue("logType"); }

}  // namespace talvora::Skelda

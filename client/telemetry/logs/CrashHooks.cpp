// The part of SkeldaManager that detects errors and crashes.
#include <cxxabi.h>

#include <atomic>
#include <cstdlib>

#include "client/telemetry/logs/SkeldaExceptionHandler.hpp"
#include "client/telemetry/logs/SkeldaManager.hpp"
#include "client/telemetry/logs/SkeldaQueue.hpp"

namespace talvora {
namespace {

// A process has only one terminate handler, even if several games run in it. The handler writes to the queue of the
// game that started last.
std::atomic<const SkeldaQueue*> crashQueue = nullptr;

void SetTerminateHandler() {
  static const std::terminate_handler before = std::set_terminate([] {
    SkeldaManager::onUnresolvedExceptionHandler(std::current_exception());
    if (before) before();
    std::abort();
  });
}

}  // namespace

void SkeldaManager::InstallErrorHooks() {
  if (feed_) return;
  feed_.emplace(LogFeed::Delivery::NextFrame, std::bind_front(&SkeldaManager::HandleLog, this));
  crashQueue = &SkeldaQueue::Instance();
  SetTerminateHandler();
}

void SkeldaManager::onDestroyed() {
  if (feed_) {
    const SkeldaQueue* own = &SkeldaQueue::Instance();
    crashQueue.compare_exchange_strong(own, nullptr);
  }
  feed_.reset();
  SceneSingleton::onDestroyed();
}

void SkeldaManager::onUnresolvedExceptionHandler(std::exception_ptr exception) {
  const SkeldaQueue* queue = crashQueue;
  if (!exception || !queue) return;
  try {
    std::rethrow_exception(exception);
  } catch (...) {
    queue->Enqueue("FATAL", TypeNameOf(*abi::__cxa_current_exception_type()), CurrentStackTrace());
  }
}

void SkeldaManager::HandleLog(const std::string& condition, const std::string& stackTrace, LogKind kind) {
  const bool isCrash = kind == LogKind::Assert || kind == LogKind::Exception;
  if (kind == LogKind::Log || (!isCrash && stackTrace.empty())) return;
  if (!SkeldaExceptionHandler::Instance().IsDuplication(condition, stackTrace)) return;
  AddSystemField("logType", "CRASH");  // also marks all later records, until Send changes the field
  if (isCrash) return exceptionReport(kind == LogKind::Assert ? "ASSERT" : "FATAL", condition, condition, stackTrace);
  exceptionReport(kind == LogKind::Error ? "ERROR" : "WARN", condition);
}

}  // namespace talvora

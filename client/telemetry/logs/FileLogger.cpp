/*
 * Copies log messages into a text file while the component is enabled. Enabling it chooses the
 * path, creates the file and writes the device facts before the feed starts, so that these facts
 * precede the messages. Text from both sources goes through Write, which drops it while the file
 * is closed.
 */
#include "client/telemetry/logs/FileLogger.hpp"

#include <ctime>
#include <iomanip>
#include <sstream>

#include "client/sdk/device/DeviceServices.hpp"
#include "engine/app/App.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

std::string FormatLocalTime(const char* format) {
  const std::time_t now = std::chrono::system_clock::to_time_t(App::current().clock().now());
  std::tm local{};
  localtime_r(&now, &local);
  std::ostringstream text;
  text << std::put_time(&local, format);
  return text.str();
}

}  // namespace

void FileLogger::onEnabled() {
  UpdateFilePath();
  // Appending nothing creates the file and shows whether it can be written. If that fails, the
  // logger stays closed and later writes are dropped.
  if (App::current().files().append(filePathFull_, "")) Open();
  OutputSystemInfo();
  // AtOnce matters because this component lives for one frame: messages held until the next frame
  // would come too late.
  feed_.emplace(LogFeed::Delivery::AtOnce, std::bind_front(&FileLogger::HandleLog, this));
}

void FileLogger::onDisabled() {
  // The feed's listener is bound to this object, so it is released first.
  feed_.reset();
  Close();
}

void FileLogger::UpdateFilePath() {
  filePathFull_ = App::current().folders().data / FormatLocalTime("log.%Y.%m.%d.%H.%M.%S.txt");
}

void FileLogger::OutputSystemInfo() {
  const DeviceFacts& device = App::current().device();
  const HardwareFacts& hardware = DeviceServices::Instance().Hardware;
  Write(formatText("logger Start, time: {0}, version: {1}.\n", FormatLocalTime("%x %X"), EngineVersion) +
        formatText("{0} {1} {2} memorySize:{3}", device.system, hardware.Processor, hardware.ProcessorCount,
                   device.memory >> 20) +
        formatText(" Graphics: {0} vendor: {1} memorySize: {2} {3}", hardware.GraphicsName, hardware.GraphicsVendor,
                   hardware.GraphicsMegabytes, hardware.GraphicsApi));
}

void FileLogger::HandleLog(const std::string& condition, const std::string& stackTrace, LogKind kind) {
  std::string entry = std::string(NameOf(kind)) + "：" + condition + "\n";
  // Ordinary messages get no trace. For other kinds, an empty trace is replaced by the stack of
  // this call.
  if (kind != LogKind::Log) entry += (stackTrace.empty() ? CurrentStackTrace() : stackTrace) + "\n";
  Write(entry);
}

void FileLogger::Write(const std::string& text) {
  if (isOpen_) App::current().files().append(filePathFull_, text);
}

}  // namespace talvora

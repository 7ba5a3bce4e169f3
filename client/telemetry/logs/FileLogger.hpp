#pragma once

#include <optional>
#include <string>

#include "client/telemetry/logs/LogFeed.hpp"
#include "engine/platform/Files.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// Copies the log into a file that is named after the time. It leaves at the end of the frame in which it was made, so
// the file tells of the device and of the start only.
class FileLogger : public Component {
 public:
  const Path& FilePathFull() const { return filePathFull_; }
  void UpdateFilePath();
  void OutputSystemInfo();
  void HandleLog(const std::string& condition, const std::string& stackTrace, LogKind kind);
  // Nothing is written while it is closed; what the file holds stays.
  void Open() { isOpen_ = true; }
  void Close() { isOpen_ = false; }

  void onCreated() override { destroy(); }
  void onEnabled() override;
  void onDisabled() override;

 private:
  void Write(const std::string& text);

  Path filePathFull_;
  bool isOpen_ = false;
  std::optional<LogFeed> feed_;

  DESCRIBE()
};

}  // namespace talvora

#pragma once

#include <optional>
#include <string>

#include "client/telemetry/logs/LogFeed.hpp"
#include "engine/platform/Files.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// Writes device information and the log to a file that is named after the current time. Removes itself at the end of
// its first frame, so the file only covers the game's start.
class FileLogger : public Component {
 public:
  const Path& FilePathFull() const { return filePathFull_; }
  void UpdateFilePath();
  void OutputSystemInfo();
  void HandleLog(const std::string& condition, const std::string& stackTrace, LogKind kind);
  // Resume and pause writing. The file keeps its content.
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

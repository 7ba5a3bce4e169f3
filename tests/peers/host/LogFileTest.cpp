/*
 * Writes warnings through a log file that is closed, blocked and overfilled in turn, and checks
 * after each stage which lines the current and the old file contain.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.hpp"
#include "engine/platform/Files.hpp"
#include "peers/host/LogFile.hpp"
#include "tests/support/TestFolder.hpp"

namespace talvora {
namespace {

TEST(LogFileTest, ContinuesAfterARestartAndAFailedWriteAndStaysSmall) {
  const TestFolder folder;
  const Path path = folder.path / "server.log", old = folder.path / "server.log.old";
  const auto contains = [](const Path& file, const char* text) {
    return Files().read(file).value_or("").find(text) != std::string::npos;
  };
  std::optional<LogFile> file(path);
  Log::warning("before the restart");
  file.reset();
  file.emplace(path);
  Log::warning("after the restart");
  EXPECT_TRUE(contains(path, "before the restart\n") && contains(path, "after the restart\n"));

  // The file is moved aside and later put back, so the check below also shows that earlier lines
  // survive the failure.
  std::filesystem::rename(path, folder.path / "aside");
  std::filesystem::create_directory(path);  // so that the next write fails
  Log::warning("lost");
  std::filesystem::remove(path);
  std::filesystem::rename(folder.path / "aside", path);
  Log::warning("after the failure");
  EXPECT_TRUE(contains(path, "before the restart\n") && contains(path, "after the failure\n"));

  // This line alone reaches the size limit, so the next one must start a new file. The size check
  // below shows that the long line isn't in it.
  Log::warning(std::string(LogFile::MaxSize, 'x'));
  Log::warning("the newest line");
  EXPECT_TRUE(contains(old, "after the failure\n"));
  EXPECT_TRUE(contains(path, "the newest line\n"));
  EXPECT_LT(std::filesystem::file_size(path), 100);
}

}  // namespace
}  // namespace talvora

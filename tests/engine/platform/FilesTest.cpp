/*
 * Checks file operations inside a TestFolder, what is left after failed writes, and which names
 * may be joined to a root.
 */
#include <gtest/gtest.h>

#include "engine/platform/Files.hpp"
#include "tests/support/TestFolder.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

using Names = std::vector<std::string>;

TEST(Files, WritesAndReadsFiles) {
  const TestFolder folder;
  Files files;
  const Path file = folder.path / "a/b/file";
  // The explicit length keeps the leading zero byte, and \r\n would reveal a conversion of line
  // ends.
  const std::string bytes("\0\r\n\xff", 4);

  EXPECT_EQ(files.read(file), std::nullopt);
  EXPECT_TRUE(files.write(file, bytes));
  EXPECT_TRUE(files.append(file, "more"));
  EXPECT_EQ(files.read(file), bytes + "more");
  EXPECT_EQ(files.size(file), 8u);

  EXPECT_TRUE(files.write(folder.path / "target", "old"));
  // Moving replaces a file that already has the target's name.
  EXPECT_TRUE(files.move(file, folder.path / "target"));
  EXPECT_EQ(files.read(folder.path / "target"), bytes + "more");
  EXPECT_FALSE(files.exists(file));
  EXPECT_EQ(files.list(folder.path), Names({"a", "target"}));

  EXPECT_TRUE(files.remove(folder.path / "a"));
  // Removing what is already gone counts as success.
  EXPECT_TRUE(files.remove(folder.path / "a"));
  EXPECT_EQ(files.list(folder.path / "a"), Names());
  // The folder needn't exist to learn the free space.
  EXPECT_GT(files.freeSpace(folder.path / "not/yet/there").value_or(0), 0u);
}

TEST(Files, AFailedWriteChangesNothing) {
  ExpectLoggedError("Can't ");
  const TestFolder folder;
  Files files;
  // Also creates the folder "taken", which the failing writes below run into.
  files.write(folder.path / "taken/file", "old");
  EXPECT_FALSE(files.write(folder.path / "taken", "new"));         // there is a folder with this name
  EXPECT_FALSE(files.write(folder.path / "taken/file/x", "new"));  // the folder is a file
  EXPECT_FALSE(files.append(folder.path / "taken", "new"));
  EXPECT_EQ(files.read(folder.path / "taken/file"), "old");
  EXPECT_EQ(files.list(folder.path), Names({"taken"}));
}

TEST(Files, PathsFromOutsideRemainBelowTheirRoot) {
  const Path root = "/root";
  EXPECT_EQ(pathBelow(root, "ui/default"), "/root/ui/default");
  // Dots are fine within a name or in front of it; only parts that consist of "." or ".." are
  // refused.
  EXPECT_EQ(pathBelow(root, "a..b/.hidden"), "/root/a..b/.hidden");
  using namespace std::string_view_literals;
  // The suffix sv keeps the zero byte and what follows it, where a plain C string would end at
  // "a". Backslashes are refused because Windows takes them as separators, and empty parts are
  // refused, too.
  for (const auto name : {""sv, "/etc/passwd"sv, ".."sv, "a/../../b"sv, "a/.."sv, "."sv, "a//b"sv, "a/"sv, "a\\b"sv,
                          "..\\b"sv, "a\0b"sv}) {
    EXPECT_EQ(pathBelow(root, name), std::nullopt) << name;
  }
}

}  // namespace
}  // namespace talvora

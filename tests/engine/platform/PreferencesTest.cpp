/*
 * Checks what survives on disk when preferences and secrets are saved and loaded again. A restart
 * is simulated by a second object on the same files, so whatever it returns must have come from
 * the disk. The tests share a folder and a FullDisk, which can make writes fail, and they damage
 * files directly to see how loading recovers.
 */
#include <gtest/gtest.h>

#include <limits>

#include "engine/base/Random.hpp"
#include "engine/platform/DeviceFacts.hpp"
#include "engine/platform/Preferences.hpp"
#include "engine/platform/Secrets.hpp"
#include "tests/support/TestFolder.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

// Simulates a full disk.
class FullDisk : public Files {
 public:
  // Fails without touching the file, so the earlier content stays readable.
  bool write(const Path& file, std::string_view bytes, FileAccess access = FileAccess::Everyone) override {
    return !full && Files::write(file, bytes, access);
  }
  bool full = false;
};

class StoredValues : public testing::Test {
 protected:
  const TestFolder folder;
  FullDisk files;
  const Path file = folder.path / "preferences.json";
};

TEST_F(StoredValues, KeepTheirTypeAfterARestart) {
  Preferences first(files, file);
  first.setInteger("integer", std::numeric_limits<std::int64_t>::min());
  // A whole number is a special case: written as plain 2, it could come back as an integer.
  first.setFloat("whole float", 2.0f);
  first.setFloat("float", 0.1f);
  first.setText("empty", "");
  first.setText("text", "마을 \"\n");
  first.setText("gone", "x");
  first.remove("gone");
  ASSERT_TRUE(first.save());

  const Preferences second(files, file);
  EXPECT_EQ(second.getInteger("integer"), std::numeric_limits<std::int64_t>::min());
  EXPECT_EQ(second.getFloat("whole float"), 2.0f);
  // Compared exactly, so the stored digits must give back the same float.
  EXPECT_EQ(second.getFloat("float"), 0.1f);
  EXPECT_EQ(second.getText("empty"), "");
  EXPECT_EQ(second.getText("text"), "마을 \"\n");
  EXPECT_EQ(second.getText("gone"), std::nullopt);
  // A value of another type counts as missing and isn't converted.
  EXPECT_EQ(second.getText("integer"), std::nullopt);
  EXPECT_TRUE(second.has("empty"));
  EXPECT_FALSE(second.has("gone"));
}

TEST_F(StoredValues, AFailedSaveIsReportedAndCanBeRepeated) {
  Preferences preferences(files, file);
  preferences.setInteger("a", 1);
  ASSERT_TRUE(preferences.save());
  preferences.setInteger("a", 2);
  files.full = true;
  EXPECT_FALSE(preferences.save());
  // The failed save must leave the old file intact.
  EXPECT_EQ(Preferences(files, file).getInteger("a"), 1);
  files.full = false;
  // No value was set since the failure, so the change must still be waiting to be saved.
  EXPECT_TRUE(preferences.save());
  EXPECT_EQ(Preferences(files, file).getInteger("a"), 2);
}

TEST_F(StoredValues, ADamagedFileIsRestoredEachTime) {
  ExpectLoggedError("are taken from their copy");
  Preferences first(files, file);
  // With two saves, a copy that lags one behind would be noticed: it would give 1 instead of 2.
  for (const int value : {1, 2}) {
    first.setInteger("a", value);
    ASSERT_TRUE(first.save());
  }
  // The order matters. The file is damaged twice and then its copy, so the last round succeeds
  // only if the second one wrote the file back.
  for (const Path& damaged : {file, file, folder.path / "preferences.json.copy"}) {
    files.truncate(damaged, files.size(damaged).value() / 2);
    EXPECT_EQ(Preferences(files, file).getInteger("a"), 2) << damaged;
  }
}

TEST_F(StoredValues, WithoutACopyADamagedFileIsRenamedAndReplaced) {
  ExpectLoggedError("The preferences are damaged");
  // Among these are an object that is cut off, valid JSON that is no object, and bytes that aren't
  // UTF-8. The cut-off one contains a, yet nothing of it is used.
  for (const char* damaged : {"", "{\"a\": 1", "[1]", "\xff\xfe"}) {
    files.write(file, damaged);
    files.write(folder.path / "preferences.json.copy", damaged);
    Preferences preferences(files, file);
    EXPECT_FALSE(preferences.has("a"));
    EXPECT_EQ(files.read(folder.path / "preferences.json.damaged"), damaged);
    preferences.setInteger("b", 1);
    EXPECT_TRUE(preferences.save());
  }
}

TEST_F(StoredValues, TheDeviceKeepsItsId) {
  Random random(1);
  Preferences preferences(files, file);
  const std::string id = DeviceFacts::ofMachine(preferences, random).id;
  EXPECT_EQ(id.size(), 36u);
  Preferences restarted(files, file);
  // The generator has moved on, so a newly made id would differ. The test never calls save(), so
  // ofMachine must have stored the first id itself.
  EXPECT_EQ(DeviceFacts::ofMachine(restarted, random).id, id);
}

TEST_F(StoredValues, SecretsAreEncryptedAndOnlyReadableByTheirOwner) {
  ExpectLoggedError("can't be decrypted");
  // The length is given because the text contains a zero byte: 7 characters, the zero and 0xff
  // make 9.
  const std::string key("binary \0\xff", 9);
  Secrets secrets(files, folder.path);
  secrets.setText("SessionKey", key);
  ASSERT_TRUE(secrets.save());
  EXPECT_EQ(Secrets(files, folder.path).getText("SessionKey"), key);

  std::string sealed = files.read(folder.path / "secrets").value();
  EXPECT_EQ(sealed.find("SessionKey"), sealed.npos);
  EXPECT_EQ(sealed.find("binary"), sealed.npos);
  for (const char* name : {"secrets", "secrets.key"}) {
    using std::filesystem::perms;
    const auto permissions = std::filesystem::status(folder.path / name).permissions();
    EXPECT_EQ(permissions, perms::owner_read | perms::owner_write) << name;
  }

  secrets.setText("SessionKey", key);
  ASSERT_TRUE(secrets.save());
  // Equal contents give different bytes, because each save encrypts with a new nonce.
  EXPECT_NE(files.read(folder.path / "secrets"), sealed) << "the same nonce was used twice";

  // One flipped bit makes the whole file unusable. The secrets then start empty and can be saved
  // again.
  sealed.back() ^= 1;
  files.write(folder.path / "secrets", sealed);
  Secrets changed(files, folder.path);
  EXPECT_FALSE(changed.has("SessionKey"));
  changed.setText("SessionKey", "new");
  EXPECT_TRUE(changed.save());
  EXPECT_EQ(Secrets(files, folder.path).getText("SessionKey"), "new");
}

}  // namespace
}  // namespace talvora

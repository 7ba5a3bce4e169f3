/*
 * Checks the binary encoding of the registered message classes. Random bytes from
 * WriteRandomFields, which doesn't use the messages' own encoding, are loaded, saved and compared,
 * so an error made alike in Save and Load still shows. Other tests compare with fixed bytes, cut
 * or damage the input, and check the registry against the class declarations in the sources.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>

#include "client/protocol/Fields.hpp"
#include "client/protocol/Message.hpp"
#include "client/protocol/Registry.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/protocol/messages/records/Guilds.hpp"
#include "tests/client/protocol/RandomMessage.hpp"
#include "tests/support/TestPaths.hpp"

namespace talvora::XDR {
namespace {

// The bytes are read as unsigned char, because a negative char would give a negative index.
std::string Hex(std::string_view bytes) {
  std::string hex;
  for (const unsigned char byte : bytes) {
    hex += "0123456789ABCDEF"[byte / 16];
    hex += "0123456789ABCDEF"[byte % 16];
  }
  return hex;
}

// Returns the text of the XDRException, or an empty string if the message loads. The message is
// loaded in place, so later checks see what this call left in it.
std::string FailureOf(IMessage& message, std::string_view bytes) {
  Reader reader(bytes);
  try {
    message.Load(reader);
  } catch (const XDRException& exception) {
    return exception.what();
  }
  return "";
}

// A field that is missing in XDR_FIELDS would never be sent.
TEST(MessageTest, EveryClassIsRegisteredWithAllItsFields) {
  // The second pattern finds fields by their layout: two spaces, a type, a name, optional braces
  // and a semicolon. A field that is initialized with = doesn't match and would go unchecked.
  const std::regex declaration(R"(XDR::Message<(\w+), )"), member(R"(^  (?!using |static )[\w:<>, ]+ (\w+)(\{.*\})?;)");
  std::size_t count = 0;
  for (const auto& file :
       std::filesystem::recursive_directory_iterator(TestPaths::Sources() / "client/protocol/messages")) {
    if (file.path().extension() != ".hpp") continue;
    std::ifstream source(file.path());
    std::unique_ptr<IMessage> message;
    std::smatch found;
    for (std::string line; std::getline(source, line);) {
      if (std::regex_search(line, found, declaration)) {
        const MessageType* type = FindMessageType(found.str(1));
        ASSERT_TRUE(type) << found.str(1);
        // The fields on the following lines belong to this class until the next declaration.
        message = type->Create();
        ++count;
      } else if (message && std::regex_search(line, found, member)) {
        EXPECT_TRUE(FindField(*message, found.str(1)))
            << message->GetName() << " has no " << found.str(1) << " in its XDR_FIELDS";
      }
    }
  }
  // Fails if a class is registered whose declaration the loop didn't find.
  EXPECT_EQ(AllMessageTypes().size(), count);
}

TEST(MessageTest, EveryClassIsEncodedAndDecodedWithoutChanges) {
  // The fixed seed makes a failure repeatable.
  std::mt19937 random(1);
  for (const MessageType* type : AllMessageTypes()) {
    for (int round = 0; round < 20; ++round) {
      Writer sent;
      sent.Write(type->ID);
      WriteRandomFields(*type, random, sent);

      const auto message = type->Create();
      Reader reader(sent.Bytes());
      message->Load(reader);
      EXPECT_TRUE(reader.AtEnd()) << type->ClassName;
      // The length includes the four bytes of the identifier, which was written to sent as well.
      EXPECT_EQ(message->GetLength(), sent.Bytes().size()) << type->ClassName;

      Writer again;
      message->Save(again);
      // Comparing bytes instead of values also shows whether the entries of a map keep the order
      // in which they arrived.
      ASSERT_EQ(again.Text(), sent.Text()) << ToText(*message);
      EXPECT_TRUE(*message->Clone() == *message) << type->ClassName;
    }
  }
}

TEST(MessageTest, TruncatedMessagesFailToLoad) {
  std::mt19937 random(2);
  for (const MessageType* type : AllMessageTypes()) {
    Writer sent;
    sent.Write(type->ID);
    WriteRandomFields(*type, random, sent);
    // Tries at most 100 lengths for each message. With 250 bytes the step is 3, which gives the 84
    // lengths 0, 3, 6 and so on up to 249.
    const std::size_t step = 1 + sent.Bytes().size() / 100;
    for (std::size_t length = 0; length < sent.Bytes().size(); length += step) {
      // A separate copy, so that the sanitizer detects reads beyond its end.
      const std::vector<std::uint8_t> cut(sent.Bytes().begin(), sent.Bytes().begin() + length);
      Reader reader(cut);
      EXPECT_THROW(type->Create()->Load(reader), XDRException) << type->ClassName << " after " << length;
    }
  }
}

TEST(MessageTest, BytesAreWhatTheServersExpect) {
  struct Case {
    const char* className;
    std::vector<std::pair<const char*, const char*>> fields;
    const char* bytes;
  };
  // Numbers are big-endian and nothing is padded. CartMasterDataRequest has its identifier
  // 01B6DB2A, the length 00000007 and the seven letters of "default". In Proto_Building, UID 258
  // takes two bytes, 0102, X -1 takes one, FF, and Variable 515 takes four, 00000203. In the last
  // case the length is 2 for a single letter, because it counts UTF-8 bytes.
  const Case cases[] = {
      {"UserDataRequest", {}, "0A26A50A"},
      {"CartMasterDataRequest", {{"Version", "default"}}, "01B6DB2A0000000764656661756C74"},
      {"CartMasterDataResponse", {}, "0140637A00000000000000000000000000000000"},
      {"MasterAchievementResponse", {{"ResultCode", "200"}}, "02FE682A000000C8000000000000000000000000"},
      {"Master_Achievements", {}, "0F93AABA00000000"},
      {"Proto_Building",
       {{"UID", "258"},
        {"BuildingId", "7"},
        {"Level", "3"},
        {"Status", "1"},
        {"Rotate", "2"},
        {"X", "-1"},
        {"Y", "4"},
        {"SlotCount", "2"},
        {"Variable", "515"}},
       "0CA21D6A01020007030102FF040200000203"},
      {"Proto_RewardInfo",
       {{"RewardType", "2"}, {"RewardCount", "500"}, {"InventoryAddCount", "500"}},
       "0911BA2A0200000000000001F4000001F40000000000000000"},
      {"Proto_Map", {{"MapId", "1"}, {"X", "1"}, {"Y", "-0.5"}}, "0DB9699A000000013F800000BF00000000000000"},
      {"Proto_ChatReportUser", {{"UserId", "4294967297"}}, "031F4B9A00000001000000010000000000000000"},
      {"BuffMasterDataRequest", {{"Version", "\u00e9"}}, "0556DB2A00000002C3A9"},
  };
  for (const Case& expected : cases) {
    const auto message = FindMessageType(expected.className)->Create();
    for (const auto& [name, text] : expected.fields) {
      ASSERT_TRUE(FindField(*message, name).value().SetText(text)) << expected.className << "." << name;
    }
    Writer writer;
    message->Save(writer);
    EXPECT_EQ(Hex(writer.Text()), expected.bytes) << expected.className;
  }
}

TEST(MessageTest, LoadingReplacesOldValues) {
  Proto_GuildMissions missions;
  missions.Missions.resize(2);
  Writer writer;
  missions.Save(writer);

  // The target now has more elements than the saved bytes, and a value that they lack. Loading
  // must remove both.
  missions.Missions.resize(3);
  missions.Missions[0].GuildQuestId = 7;
  Reader reader(writer.Bytes());
  missions.Load(reader);
  ASSERT_EQ(missions.Missions.size(), 2u);
  EXPECT_EQ(missions.Missions[0].GuildQuestId, 0);
}

TEST(MessageTest, DamagedMessagesFailToLoad) {
  Proto_GuildApplications applications;
  applications.GuildApplications[1].Time = 10;
  applications.GuildApplications[2].Time = 20;
  Writer writer;
  applications.Save(writer);
  std::string bytes(writer.Text());
  EXPECT_EQ(FailureOf(applications, bytes), "");

  // Makes the second key equal to the first.
  std::string repeated = bytes;
  // The identifier and the count take 8 bytes and each entry takes 20, an eight-byte key and 12
  // bytes of content. The second key therefore starts at 28, and its lowest byte is at 35.
  repeated[8 + 20 + 7] = 1;
  EXPECT_EQ(FailureOf(applications, repeated), "A map has the same key twice");

  // A count that is too high for the input must not allocate memory.
  std::string endless = bytes;
  // The count is in bytes 4 to 7, after the identifier.
  endless.replace(4, 4, "\x7F\xFF\xFF\xFF");
  EXPECT_EQ(FailureOf(applications, endless), "The input is too short for the number of elements");

  std::string negative = bytes;
  // A count of -1 stands for an empty map. It loads without an error and removes the entries from
  // before.
  negative.replace(4, 4, "\xFF\xFF\xFF\xFF");
  EXPECT_EQ(FailureOf(applications, negative), "");
  EXPECT_TRUE(applications.GuildApplications.empty());

  EXPECT_EQ(FailureOf(*FindMessageType("Proto_Friend")->Create(), bytes),
            "Proto_Friend.Load() - Invalid message identifier");
}

TEST(MessageTest, RequestsNameTheirResponses) {
  EXPECT_EQ(FindMessageType(12), nullptr);
  EXPECT_EQ(FindMessageType(0x0B10DD9A)->ClassName, "LoginRequest");
  for (const MessageType* type : AllMessageTypes()) {
    // A class has a response type exactly if its name ends with "Request".
    EXPECT_EQ(type->Response != nullptr, type->ClassName.ends_with("Request")) << type->ClassName;
  }

  const std::unique_ptr<IMessage> answer = FindMessageType("AddFriendRequest")->Response->Create();
  EXPECT_NE(As<AddFriendRequest::Response>(*answer), nullptr);
  EXPECT_EQ(As<RemoveFriendResponse>(*answer), nullptr);
}

}  // namespace
}  // namespace talvora::XDR

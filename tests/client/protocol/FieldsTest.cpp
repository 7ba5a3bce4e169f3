/*
 * Checks access to message fields by name and the one-line text for logs. Fields are found, set
 * and read as text, and a text that doesn't fit the field's type must be refused.
 */
#include <gtest/gtest.h>

#include "client/protocol/Fields.hpp"
#include "client/protocol/messages/community/Chat.hpp"
#include "client/protocol/messages/records/Guilds.hpp"
#include "client/protocol/messages/records/Players.hpp"

namespace talvora::XDR {
namespace {

TEST(FieldsTest, SetTextAcceptsOnlyTextsOfTheFieldsType) {
  struct Case {
    const char* field;
    const char* text;
    bool fits;
  };
  // The cases lie on both sides of the limits: UID takes 0 to 65535, so 65536 and -1 fail, and X
  // ends at -128. Spaces, hexadecimal and empty texts are no numbers here.
  const Case cases[] = {
      {"UID", "65535", true}, {"UID", "65536", false},  {"UID", "-1", false},   {"X", "-128", true},
      {"X", "-129", false},   {"Level", "", false},     {"Level", "1 ", false}, {"Level", "0x1", false},
      {"Level", "255", true}, {"Status", "1.5", false},
  };
  Proto_FriendBuilding building;
  for (const auto& [name, text, fits] : cases) {
    Field field = FindField(building, name).value();
    const std::string before = field.Text();
    EXPECT_EQ(field.SetText(text), fits) << name << " " << text;
    // A refused text must leave the old value in place.
    EXPECT_EQ(field.Text(), fits ? text : before) << name << " " << text;
  }
  // Field names are case-sensitive.
  EXPECT_FALSE(FindField(building, "uid").has_value());
}

TEST(FieldsTest, MessagesAreLoggedInOneLine) {
  Proto_GuildApplications applications;
  applications.GuildApplications[7].Time = 12;
  EXPECT_EQ(ToText(applications),
            "Proto_GuildApplications{GuildApplications: [7: Proto_GuildApplication{UserID: 0, Time: 12}]}");

  Proto_PurchasedOutposts outposts;
  // Long lists are cut short, and the text ends with their full size.
  outposts.PurchaedOutposts.assign(21, "a");
  EXPECT_TRUE(ToText(outposts).ends_with("a, ... 21 in all]}"));

  ChatLoginRequest login;
  login.SessionKey = "secret";
  EXPECT_EQ(ToText(login).find("secret"), std::string::npos);
}

}  // namespace
}  // namespace talvora::XDR

#include "client/sdk/platform/members/KIVOOstrel.hpp"
#include "client/sdk/platform/members/KIVOProfile.hpp"
#include "client/sdk/platform/members/KIVOSocial.hpp"
#include "peers/platform/Services.hpp"

namespace talvora::local {
namespace {

void AddProviderIdHandlers(LocalPlatform& p) {
  using namespace KIVOSocial;
  // Returns the network that the player signed in with, or Facebook for guests.
  const auto provider = [&p] {
    return p.Session.As.Provider == KIVOOAuthProviderType::Guest ? "FACEBOOK" : NameOf(p.Session.As.Provider);
  };
  p.On(QueryKIVOMemberNos, [&p, provider](Texts ids) {
    std::map<std::string, std::int64_t> members;
    for (const std::string& id : ids) {
      const std::int64_t member =
          p.Db.QueryValue("SELECT member FROM identity WHERE provider = ? AND id = ?", {provider(), id}).Long();
      if (member != 0) members[id] = member;
    }
    return members;
  });
  p.On(QueryIdpIds, [&p, provider](MemberNos members) {
    std::map<std::int64_t, std::string> ids;
    for (const std::int64_t member : members) {
      const auto id = p.Db.QueryValue("SELECT id FROM identity WHERE provider = ? AND member = ? AND member != 0",
                                      {provider(), member});
      if (!id.IsNull()) ids[member] = id.Text();
    }
    return ids;
  });
  p.On(LoadFriends, [&p](GlobalIdp idp, std::int32_t index, std::int32_t count) {
    Require(idp == GlobalIdp::Facebook || idp == GlobalIdp::GooglePlus, "Not supported on this system",
            KIVO_RESULT_CODE_NOT_SUPPORTED_FUNCTION);
    const auto all = p.Db.QueryRows(
        "SELECT id, nickname, no FROM identity JOIN member ON no = member WHERE provider = ? AND no != ? ORDER BY id",
        {idp == GlobalIdp::Facebook ? "FACEBOOK" : "GOOGLE", p.CurrentMember()});
    Records friends;
    for (const Row& row : PageOf(all, index, count)) {
      friends.push_back(
          p.AddObject({}, {{0, row[0].Text()}, {1, row[1].Text()}, {2, p.GetPictureUrl(row[2].Long(), false)}},
                      PlatformModule::Social));
    }
    return friends;
  });
}

// A member can either follow or block another. A blocked member stops following the player.
void AddFollowerHandlers(LocalPlatform& p) {
  using namespace KIVOSocial;
  using enum KIVORelationType;
  const auto add = [&p](KIVORelationType type) {
    return [&p, type](MemberNos members) {
      std::erase_if(members, [&](std::int64_t other) {
        return other == p.CurrentMember() || !p.IsMember(other) ||
               (type == Follow && HasBlocked(p, other, p.CurrentMember()));
      });
      for (const std::int64_t other : members) {
        p.Db.Execute("INSERT OR REPLACE INTO tie VALUES (?, ?, ?)", {p.CurrentMember(), other, type});
        if (type == Block)
          p.Db.Execute("DELETE FROM tie WHERE member = ? AND other = ? AND type = ?",
                       {other, p.CurrentMember(), Follow});
      }
      return members;
    };
  };
  const auto remove = [&p](KIVORelationType type) {
    return [&p, type](MemberNos members) {
      for (const std::int64_t other : members)
        p.Db.Execute("DELETE FROM tie WHERE member = ? AND other = ? AND type = ?", {p.CurrentMember(), other, type});
    };
  };
  const auto all = [&p](KIVORelationType type) {
    return p.Db.QueryNumbers("SELECT other FROM tie WHERE member = ? AND type = ? ORDER BY other",
                             {p.CurrentMember(), type});
  };
  p.On(FollowMembers, add(Follow));
  p.On(BlockMembers, add(Block));
  p.On(UnfollowMembers, remove(Follow));
  p.On(UnblockMembers, remove(Block));
  p.On(QueryFollowingMemberCount, [all] { return static_cast<std::int32_t>(all(Follow).size()); });
  p.On(QueryBlockingMemberCount, [all] { return static_cast<std::int32_t>(all(Block).size()); });
  p.On(QueryFollowingMembers,
       [all](std::int32_t index, std::int32_t count) { return PageOf(all(Follow), index, count); });
  p.On(QueryBlockingMembers,
       [all](std::int32_t index, std::int32_t count) { return PageOf(all(Block), index, count); });
  p.On(QueryFollowers, [&p](std::int32_t index, std::int32_t count) {
    return PageOf(p.Db.QueryNumbers("SELECT member FROM tie WHERE other = ? AND type = ? ORDER BY member",
                                    {p.CurrentMember(), Follow}),
                  index, count);
  });
}

void AddSearchHandlers(LocalPlatform& p) {
  using namespace KIVOSocial;
  // In the SQL, ?1 is the player and ?2 the value to search for.
  const auto search = [&p](const char* sql) {
    return [&p, sql](Directory::Value wanted, std::int32_t index, std::int32_t count) {
      return PageOf(p.Db.QueryNumbers(sql, {p.CurrentMember(), wanted}), index, count);
    };
  };
  p.On(QueryMembersWithNickname,
       search("SELECT no FROM member WHERE no != ?1 AND is_valid AND instr(lower(nickname), lower(?2)) ORDER BY no"));
  p.On(QueryMembersPlayedGame, search("SELECT member FROM played WHERE member != ?1 AND game = ?2 ORDER BY member"));
  p.On(QueryMembersRecommended, search("SELECT member FROM played WHERE member != ?1 AND game = ?2 AND member NOT IN "
                                       "(SELECT other FROM tie WHERE member = ?1) ORDER BY last DESC, member"));
  p.On(QueryFollowingMembersPlayedGame, search("SELECT member FROM played WHERE game = ?2 AND member IN (SELECT other "
                                               "FROM tie WHERE member = ?1 AND type = 1) ORDER BY member"));
  p.On(SendRecommendingSMS, [&p](std::string sender, std::string receiver, std::string name) {
    Require(!receiver.empty(), "Not a phone number", KIVO_RESULT_CODE_INVALIDPHONENO);
    p.AddToJournal("invitation", "SMS " + sender + " " + receiver + " " + name);
  });
  p.On(SendRecommendingEmail, [&p](std::string sender, std::string receiver) {
    Require(receiver.find('@') != std::string::npos, "Not an email address", KIVO_RESULT_CODE_SENDRECOMMENDEMAIL);
    p.AddToJournal("invitation", "EMAIL " + sender + " " + receiver);
  });
}

}  // namespace

bool HasBlocked(LocalPlatform& p, std::int64_t member, std::int64_t other) {
  constexpr const char* blocks =
      "SELECT 1 FROM tie WHERE member = ?1 AND other = ?2 AND type = ?3 UNION "
      "SELECT 1 FROM relation WHERE member = ?1 AND other = ?2 AND code = ?4";
  return p.Db.QueryValue(blocks, {member, other, KIVORelationType::Block, KIVOOstrel::RelationCode::MateBlock}).Flag();
}

void RequireRecipient(LocalPlatform& p, std::int64_t member) {
  p.RequireMember(member);
  Require(!HasBlocked(p, member, p.CurrentMember()), "The member has blocked the sender", KIVO_RESULT_CODE_BLOCKEDUSER);
}

void AddSocialGraphHandlers(LocalPlatform& platform) {
  AddProviderIdHandlers(platform);
  AddFollowerHandlers(platform);
  AddSearchHandlers(platform);
}

}  // namespace talvora::local

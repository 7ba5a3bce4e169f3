#include "client/sdk/platform/members/KIVOOstrel.hpp"
#include "peers/platform/Services.hpp"

namespace talvora::local {
namespace {

using Code = KIVOOstrel::RelationCode;
using Verdict = KIVOOstrel::RelationResultType;

MemberNos FindRelated(LocalPlatform& p, std::int64_t member, Code code) {
  return p.Db.QueryNumbers("SELECT other FROM relation WHERE member = ? AND code = ? ORDER BY other", {member, code});
}

// Reads and changes the relations between the player and another member. Each side has its own relation to the other.
class Pair {
 public:
  Pair(LocalPlatform& platform, std::int64_t other)
      : p_(platform),
        me_(platform.CurrentMember()),
        other_(other),
        mine_(GetRelation(me_, other)),
        his_(GetRelation(other, me_)) {}

  Verdict SendProposal() {
    if (mine_ == Code::Mate) return Verdict::AlreadyMate;
    if (IsBlock(mine_) || IsBlock(his_) || EitherBlocks()) return Verdict::AlreadyBlocked;
    if (mine_ == Code::MateProposed || his_ == Code::MateProposed) return Verdict::AlreadyRequested;
    return HasMaxMates(me_) ? Verdict::SystemError : SetRelations(Code::MateProposed, his_);
  }
  Verdict AcceptProposal() { return his_ == Code::MateProposed ? BecomeMates() : MissingProposalVerdict(); }
  Verdict RejectProposal() {
    return his_ == Code::MateProposed ? SetRelations(mine_, Code::None) : MissingProposalVerdict();
  }
  Verdict DeleteProposal() {
    return mine_ == Code::MateProposed ? SetRelations(Code::None, his_) : MissingProposalVerdict();
  }
  Verdict RemoveMate() { return mine_ == Code::Mate ? SetRelations(Code::None, Code::None) : Verdict::NoMate; }
  Verdict Block() {
    if (mine_ == Code::MateBlock) return Verdict::AlreadyBlocked;
    EndFollowing(other_, me_);
    return SetRelations(Code::MateBlock, IsBlock(his_) ? his_ : Code::None);
  }
  Verdict BlockProposals() {
    if (mine_ == Code::Mate) return Verdict::AlreadyMate;
    return IsBlock(mine_) ? Verdict::AlreadyBlocked
                          : SetRelations(Code::MateProposalBlock, IsBlock(his_) ? his_ : Code::None);
  }
  Verdict CancelBlock() { return IsBlock(mine_) ? SetRelations(Code::None, his_) : Verdict::NoMate; }
  Verdict BecomeMates() {
    if (mine_ == Code::Mate) return Verdict::AlreadyMate;
    if (IsBlock(mine_) || IsBlock(his_) || EitherBlocks()) return Verdict::AlreadyBlocked;
    return HasMaxMates(me_) || HasMaxMates(other_) ? Verdict::SystemError : SetRelations(Code::Mate, Code::Mate);
  }
  // KIVOOstrel and KIVOSocial share one list of followers.
  Verdict Follow() {
    if (EitherBlocks()) return Verdict::AlreadyBlocked;
    return p_.Db.Execute("INSERT OR IGNORE INTO tie VALUES (?, ?, 1)", {me_, other_}) ? Verdict::Success
                                                                                      : Verdict::AlreadyRequested;
  }
  Verdict Unfollow() { return EndFollowing(me_, other_) ? Verdict::Success : Verdict::NoMate; }

 private:
  static bool IsBlock(Code code) { return code == Code::MateBlock || code == Code::MateProposalBlock; }
  bool EitherBlocks() const { return HasBlocked(p_, me_, other_) || HasBlocked(p_, other_, me_); }
  bool EndFollowing(std::int64_t follower, std::int64_t followee) {
    return p_.Db.Execute("DELETE FROM tie WHERE member = ? AND other = ? AND type = 1", {follower, followee});
  }
  Code GetRelation(std::int64_t from, std::int64_t to) const {
    const auto code = p_.Db.QueryValue("SELECT code FROM relation WHERE member = ? AND other = ?", {from, to});
    return code.IsNull() ? Code::None : static_cast<Code>(code.Int());
  }
  bool HasMaxMates(std::int64_t member) const {
    return std::ssize(FindRelated(p_, member, Code::Mate)) >= p_.Settings.MateLimit;
  }
  Verdict MissingProposalVerdict() const { return mine_ == Code::Mate ? Verdict::AlreadyAccepted : Verdict::NoMate; }
  // Replaces the relation, which also deletes its points and extra data.
  Verdict SetRelations(Code mine, Code his) {
    const auto set = [this](std::int64_t from, std::int64_t to, Code code) {
      p_.Db.Execute("DELETE FROM relation WHERE member = ? AND other = ?", {from, to});
      if (code != Code::None)
        p_.Db.Execute("INSERT INTO relation (member, other, code, time) VALUES (?, ?, ?, ?)",
                      {from, to, code, p_.Now()});
    };
    if (mine != mine_) set(me_, other_, mine);
    if (his != his_) set(other_, me_, his);
    return Verdict::Success;
  }

  LocalPlatform& p_;
  const std::int64_t me_, other_;
  const Code mine_, his_;
};

void AddRelationChangeHandlers(LocalPlatform& p) {
  using namespace KIVOOstrel;
  const auto forEach = [&p](Verdict (Pair::*change)()) {
    return [&p, change](MemberNos others) {
      std::vector<KIVOOstrelRelationResult> results;
      for (const std::int64_t other : others) {
        const bool isPair = other != p.CurrentMember() && p.IsMember(other);
        results.push_back({p.CurrentMember(), other, isPair ? (Pair(p, other).*change)() : Verdict::SystemError});
      }
      return results;
    };
  };
  p.On(ProposeMates, forEach(&Pair::SendProposal));
  p.On(AcceptMates, forEach(&Pair::AcceptProposal));
  p.On(RejectMates, forEach(&Pair::RejectProposal));
  p.On(DismissMates, forEach(&Pair::RemoveMate));
  p.On(DeleteMatesProposal, forEach(&Pair::DeleteProposal));
  p.On(BlockMates, forEach(&Pair::Block));
  p.On(BlockProposalMates, forEach(&Pair::BlockProposals));
  p.On(CancelBlockMates, forEach(&Pair::CancelBlock));
  p.On(RequestSetFollowers, forEach(&Pair::Follow));
  p.On(DismissFollowers, forEach(&Pair::Unfollow));
  p.On(RequestAutoAddMates, [join = forEach(&Pair::BecomeMates)](MemberNos others) {
    for (const KIVOOstrelRelationResult& pair : join(std::move(others))) {
      Require(pair.Result == Verdict::Success || pair.Result == Verdict::AlreadyMate,
              "One of the members can't become a mate", KIVO_RESULT_CODE_SOCIALINVALIDPROPOSAL);
    }
  });
}

void AddRelationListHandlers(LocalPlatform& p) {
  using namespace KIVOOstrel;
  // Registers the two functions of a list. One returns the list's size, the other a page. Some take a type as their
  // first argument.
  const auto serve = [&p]<class... Type>(const kivo::Function<kivo::Answer<std::int64_t>(Type...)>& count,
                                         const auto& page, auto list) {
    p.On(count, [list](Type... type) { return std::ssize(list(type...)); });
    p.On(page,
         [list](Type... type, std::int64_t index, std::int64_t size) { return PageOf(list(type...), index, size); });
  };
  serve(QueryOstrelMatesCount, QueryOstrelMates, [&p] { return FindRelated(p, p.CurrentMember(), Code::Mate); });
  serve(QueryOstrelBlockingMembersCount, QueryOstrelBlockingMembers,
        [&p] { return FindRelated(p, p.CurrentMember(), Code::MateBlock); });
  serve(QueryProposedMatesCount, QueryProposedMates, [&p](ProposedType type) {
    if (type == ProposedType::FromMe) return FindRelated(p, p.CurrentMember(), Code::MateProposed);
    return p.Db.QueryNumbers("SELECT member FROM relation WHERE other = ? AND code = ? ORDER BY member",
                             {p.CurrentMember(), Code::MateProposed});
  });
  serve(QueryFollowingCount, QueryFollowingList, [&p](FollowingType type) {
    const std::string followers = "SELECT member FROM tie WHERE other = ?1 AND type = 1",
                      followees = "SELECT other FROM tie WHERE member = ?1 AND type = 1";
    const std::string sql = type == FollowingType::Follower   ? followers
                            : type == FollowingType::Followee ? followees
                                                              : followers + " INTERSECT " + followees;
    return p.Db.QueryNumbers(sql + " ORDER BY 1", {p.CurrentMember()});
  });
  p.On(QueryMatesLimitCount, [&p] { return p.Settings.MateLimit; });
}

void AddRelationDataHandlers(LocalPlatform& p) {
  using namespace KIVOOstrel;
  const auto info = [&p](std::int64_t from, std::int64_t to) {
    KIVOOstrelRelationInfo info{std::to_string(p.Session.GameNo), from, to, Code::None};
    for (const Row& row :
         p.Db.QueryRows("SELECT code, point, extra, time FROM relation WHERE member = ? AND other = ?", {from, to})) {
      info = {info.GroudId,
              from,
              to,
              static_cast<Code>(row[0].Int()),
              row[1].Long(),
              row[2].Text(),
              FormatQueryResult(row[3].Date())};
    }
    return info;
  };
  // With `isBothWays`, also returns the other members' relations to the player, but without points and extra data.
  const auto infos = [&p, info](bool isBothWays) {
    return [&p, info, isBothWays](MemberNos others) {
      std::vector<KIVOOstrelRelationInfo> found;
      for (const std::int64_t other : others) {
        found.push_back(info(p.CurrentMember(), other));
        if (!isBothWays) continue;
        KIVOOstrelRelationInfo& his = found.emplace_back(info(other, p.CurrentMember()));
        his.SocialPoint = 0;
        his.ExtraData.clear();
      }
      return found;
    };
  };
  const auto requireMate = [&p, info](std::int64_t other) {
    KIVOOstrelRelationInfo mate = info(p.CurrentMember(), other);
    Require(mate.Code == Code::Mate, "The member isn't a mate", KIVO_RESULT_CODE_CHECKUSERRELATION);
    return mate;
  };
  p.On(QueryRelations, infos(false));
  p.On(QueryRelationsAll, infos(true));
  p.On(QuerySocialPoint, [requireMate](std::int64_t other) { return requireMate(other).SocialPoint; });
  p.On(QueryExtraData, [requireMate](std::int64_t other) { return requireMate(other).ExtraData; });
  p.On(RequestSetSocialPoint, [&p, requireMate](SocialPointType type, std::int64_t other, std::int64_t points) {
    const std::int64_t before = requireMate(other).SocialPoint;
    Require(type != SocialPointType::Add || !__builtin_add_overflow(before, points, &points), "Too many points");
    p.Db.Execute("UPDATE relation SET point = ? WHERE member = ? AND other = ?", {points, p.CurrentMember(), other});
  });
  p.On(RequestSetExtraData, [&p, requireMate](std::int64_t other, std::string text) {
    requireMate(other);
    p.Db.Execute("UPDATE relation SET extra = ? WHERE member = ? AND other = ?", {text, p.CurrentMember(), other});
  });
}

}  // namespace

void AddRelationHandlers(LocalPlatform& platform) {
  AddRelationChangeHandlers(platform);
  AddRelationListHandlers(platform);
  AddRelationDataHandlers(platform);
}

}  // namespace talvora::local

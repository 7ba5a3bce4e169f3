#include "client/actions/social/Guild.hpp"

#include "client/actions/Costs.hpp"
#include "client/actions/Shorthands.hpp"
#include "client/protocol/messages/community/GuildMembers.hpp"
#include "client/protocol/messages/community/GuildMissions.hpp"
#include "client/protocol/messages/community/GuildQueries.hpp"
#include "client/state/GameDataManager.hpp"

namespace talvora::Actions {

Verdict CanFoundGuild() {
  const auto row = Tables().GetGuildCreation();
  if (!row) return {Reason::Unknown};
  return AllOf({Needs(!Self().HasJoinedGuild, Reason::WrongState), NeedsLevel(row->GetRequiredPlayerLevel()),
                NeedsGoods(Currency::Gold, row->GetPrice())});
}

Reply<> FoundGuild(std::string name, std::string description, bool isOpen) {
  if (!CanFoundGuild()) return NotAllowed();
  CreateGuildRequest request;
  request.Name = std::move(name);
  request.Description = std::move(description);
  request.Open = isOpen;
  return Ask(request, {.ShowWaiting = true}, [](const CreateGuildResponse& answer) {
    GameData::Player& self = Self();
    self.DecreaseGoods(Currency::Gold, Tables().GetGuildCreation()->GetPrice());
    self.HasJoinedGuild = self.IsGuildMaster = true;
    self.HasRequestedGuildJoin = false;
    self.GuildGUID = answer.CreatedGuildGUID;
  });
}

Reply<> LookAtOwnGuild() {
  if (!Self().HasJoinedGuild) return NotAllowed();
  QueryGuildInfoRequest request;
  request.GUID = Self().GuildGUID;
  return Ask(request, {.ShowWaiting = true, .ShowAlert = false}, [](const QueryGuildInfoResponse& answer) {
    Data().GetGuildManager().SetMyGuildInfo(std::make_shared<GuildState::GuildInfo>(answer.GuildInfo));
  });
}

Reply<> LookAtGuildMissions() {
  return Ask(RefreshGuildMissionProgressRequest(), {.ShowWaiting = true, .ShowAlert = false},
             [](const RefreshGuildMissionProgressResponse& answer) {
               Data().GetGuildManager().SetGuildQuests(answer.MissionsInProgress);
             });
}

Verdict CanDonate(std::int32_t gold) {
  return AllOf({Needs(Self().HasJoinedGuild && gold > 0, Reason::WrongState), NeedsGoods(Currency::Gold, gold)});
}

Reply<> Donate(std::int32_t gold) {
  return CanDonate(gold) ? GameDataManager::Instance().RequestGuildDonation(gold) : NotAllowed();
}

Verdict CanCompleteGuildMission(std::int32_t missionId) {
  const auto mission = Data().GetGuildManager().GetGuildQuest(missionId);
  const auto row = Tables().GetGuildQuest(missionId);
  if (!mission || !row) return {Reason::Unknown};
  return AllOf({Needs(!mission->IsCompleted(), Reason::WrongState),
                NeedsItem(row->GetTargetItemId(), row->GetTargetItemCount())});
}

Reply<> CompleteGuildMission(std::int32_t missionId) {
  if (!CanCompleteGuildMission(missionId)) return NotAllowed();
  CompleteGuildMissionRequest request;
  request.MissionId = missionId;
  request.Time = Timer::Now();
  return Ask(request, {.ShowWaiting = true}, [](const CompleteGuildMissionResponse& answer) {
    Data().GetGuildManager().CompleteGuildQuest(answer.MissionId);
  });
}

}  // namespace talvora::Actions

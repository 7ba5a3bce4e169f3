/*
 * Shows the name plate and the quest icon of an NPC, and answers clicks on the icon. ShowMapIcon
 * and CallbackAccept derive a state from the NPC's quest and hand it to SetNewState, which calls
 * SetState only if it differs. SetState creates, updates or returns the icon. A click then acts on
 * the stored state, and either opens the quest or lets the NPC say a line.
 */
#include "client/world/objects/QuestNpc.hpp"

#include "client/foundation/helpers/RandomUtils.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/home/markers/UIMapIcon.hpp"
#include "client/ui/home/markers/UIMapObjectName.hpp"
#include "client/ui/home/quests/UIDialogue.hpp"
#include "client/ui/home/quests/UINpcQuestInfo.hpp"
#include "client/world/stage/MapStage.hpp"

namespace talvora {
namespace {

constexpr float PlateTowardsCamera = 13, PlateHeight = 5;

QuestNpc::State StateOfQuest(const QuestState::QuestPtr& quest) {
  using enum QuestNpc::State;
  if (!quest) return None;
  if (quest->Active()) return ShowInProgress;
  // If the quest is valid after 1000, a clock at 999 gives ShowRegen and a clock at 1000 gives
  // ShowStartIcon.
  return Timer::Now() < quest->ValidAfter() ? ShowRegen : ShowStartIcon;
}

}  // namespace

void QuestNpc::onStart() {
  const auto row = DungeonRows().GetNpc(Id);
  if (!row) return;
  namePlate_ =
      MapMarker::Spawn<UIMapObjectName>(MoveTowardsCamera(object().position(), PlateTowardsCamera) + Up * PlateHeight);
  if (namePlate_) namePlate_->Init(UIMapObjectName::MapObjectType::Npc, row->GetNameTextKey(), nullptr, Vec3(0));
}

void QuestNpc::onDisabled() {
  SetState(State::None);
  ReturnToPool(namePlate_);
}

UIMapIcon* QuestNpc::UIMapIconItem() const { return icon_.get(); }

void QuestNpc::ShowMapIcon() {
  // The icon stays unchanged while the quest window is open. CallbackAccept() leaves out this
  // check, because that window is what calls it.
  if (!UIManager::Instance().IsUiActive<UINpcQuestInfo>()) SetNewState(StateOfQuest(Quests().GetNPCQuest(Id)));
}

void QuestNpc::CallbackAccept() { SetNewState(StateOfQuest(Quests().GetNPCQuest(Id))); }

void QuestNpc::SetNewState(State state) {
  // Repeating the same state would make the icon play its Appear motion again.
  if (state != state_) SetState(state);
}

void QuestNpc::SetState(State state) {
  state_ = state;
  if (state == State::None) return ReturnToPool(icon_);
  const Object* place = object().descendant("IconPos");
  if (!icon_) icon_ = MapMarker::Spawn<UIMapIcon>((place ? *place : object()).position());
  if (!icon_) return;

  auto look = state == State::ShowInProgress ? UIMapIcon::State::InProgress : UIMapIcon::State::Ready;
  // Both times stay 0 unless the quest is cooling down.
  std::uint64_t start = 0, end = 0;
  if (const auto quest = Quests().GetNPCQuest(Id); quest && state == State::ShowRegen) {
    look = UIMapIcon::State::Regen;
    // The countdown begins where the cooldown began. A quest that is valid after 1000 and has a
    // cooldown of 300 counts from 700 to 1000.
    start = static_cast<std::uint64_t>(quest->ValidAfter() - quest->CoolTime());
    end = static_cast<std::uint64_t>(quest->ValidAfter());
  }
  icon_->Init(Id, Id, UIMapIcon::Sort::Quest, look, start, end, {this, &QuestNpc::OnClickMapIcon},
              UIMapIcon::Motion::Appear);
}

void QuestNpc::OnClickMapIcon() {
  const auto quest = Quests().GetNPCQuest(Id);
  // The quest may have gone since the icon was last updated.
  if (!quest || state_ == State::None) return;
  // Only a quest that can be started opens the window. One that is in progress or cooling down
  // gets a spoken line.
  if (state_ != State::ShowStartIcon) return SayLine();
  UINpcQuestInfo::Open(UIShow::AsPopup()).Init(quest->Serial(), {this, &QuestNpc::CallbackAccept});
}

void QuestNpc::SayLine() const {
  const auto row = DungeonRows().GetNpc(Id);
  if (!row) return;
  // Seen from OnClickMapIcon(), the second set of lines is for a quest that is cooling down.
  const auto& lines = state_ == State::ShowInProgress ? row->GetQuestWaitScripts() : row->GetQuestNoquestScripts();
  if (lines.empty()) return;
  UIDialogue::Open({}).Init(UIDialogue::Direction::Right, Id, UIDialogue::Face::Default,
                            TextOf(RandomUtils::Random(lines)), {}, true);
}

}  // namespace talvora

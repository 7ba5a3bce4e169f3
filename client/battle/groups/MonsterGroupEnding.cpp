/*
 * Takes a fight from the last hit to the moment the player moves on. In a camp,
 * RequestFinishBattle() reports the victory, FinishBattle() drops the chest after a short delay,
 * and CollectChest() starts ShowVictory(). A dungeon has no chest: WinDungeon() goes straight to
 * ShowVictory(), and LoseDungeon() to the losing screen. The spoils wait in spoils_ while the
 * result screen is open. Several steps run as delayed calls, so they check isPaused_ or the state
 * again before they act.
 */
#include "client/battle/groups/BattleEvidence.hpp"
#include "client/battle/groups/BattleManager.hpp"
#include "client/battle/groups/MonsterGroup.hpp"
#include "client/battle/groups/PiggyPrison.hpp"
#include "client/battle/ui/UIBattleController.hpp"
#include "client/battle/ui/UIBattleResult.hpp"
#include "client/foundation/helpers/RandomUtils.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/ITravel.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "client/world/stage/IMapModes.hpp"
#include "engine/flow/DelayedCalls.hpp"

namespace talvora {
namespace {

// In seconds.
constexpr float ChestDelay = 0.5f, ChestIconDelay = 1, DefeatDelay = 0.5f, HomewardDelay = 2, PickUpPause = 0.1f;

// `operation` must be listed under OPERATIONS in MonsterGroup's DESCRIBE. The compiler doesn't
// connect the string with the method, so a renamed method needs its new name in both places.
void CallLater(Component& owner, const char* operation, float seconds) {
  owner.world().service<DelayedCalls>().call(owner, operation, seconds);
}

}  // namespace

void MonsterGroup::HideBattleScreen() const {
  if (auto* display = UIBattleController::Find(); display && IsCurrentTarget()) display->Hide();
}

void MonsterGroup::RequestFinishBattle() {
  HideBattleScreen();
  HideMapIcon();
  const auto reply = Actions::WinBattle(*record_, evidence_->TakeProof());
  reply.then(*this, [this](const Outcome<Reservation>& outcome) {
    if (outcome) return CallLater(*this, "FinishBattle", ChestDelay);
    // The request has failed. Leave battle mode, because the battle screen is already hidden.
    if (mode_ == Mode::Battle && !isPaused_ && !world().isBeingDestroyed()) ExitBattleMode();
  });
}

void MonsterGroup::FinishBattle() {
  if (isPaused_ || GetState() != State::BattleComplete) return;
  // SetMode() overwrites the mode, but the last line needs to know whether the player was
  // watching.
  const Mode before = mode_;
  SetMode(Mode::Disappear);
  DropTreasureBox(true);
  CallLater(*this, "UpdateMapIcon", ChestIconDelay);
  if (before == Mode::Battle) IMapModes::Required().SetNormalMode();
}

void MonsterGroup::CollectChest() {
  if (Shortages::Instance().Tell(Actions::CanCollectSpoils(*record_))) return;
  // If the chest is collected within a second of its fall, this call is still pending and would
  // bring the icon back.
  world().service<DelayedCalls>().cancel(*this, "UpdateMapIcon");
  HideMapIcon();
  RemoveTreasureBox();
  start(*this, ShowVictory(Actions::CollectSpoils(*record_), UIManager::Instance().BlockTouches()));
}

Routine MonsterGroup::WinDungeon() {
  HideBattleScreen();
  const auto confirmation = Actions::WinBattle(*record_, evidence_->TakeProof());
  if (!co_await confirmation) co_return ShowLosePopup();
  while (boss_ && boss_->IsDiying()) co_await nextFrame();
  record_->SetState(State::DungeonRegen);
  co_await ShowVictory(confirmation, nullptr);
}

void MonsterGroup::LoseDungeon() {
  HideBattleScreen();
  // Loops over a copy, because UnitDie() removes a dead bird from the group's own list.
  for (const auto& bird : FighterList(GetUnitList()))
    if (bird) bird->Kill();
  Actions::GiveUpBattle(*record_);
  CallLater(*this, "ShowLosePopup", DefeatDelay);
}

// Frees the captured piggy and collects the birds. Then waits until the server has confirmed the victory, and shows the
// result.
Routine MonsterGroup::ShowVictory(Reply<Reservation> confirmation, std::shared_ptr<void> blocked) {
  mode_ = Mode::Disappear;

  // Both branches resolve this, or the wait below would never end. The cage resolves it through
  // its callback, when the piggy has escaped or the cage is closed early.
  const Future<> isFreed;
  if (prison_ && prison_->CanOpen()) {
    prison_->SetCallbacl(isFreed.resolver());
    prison_->SetState(PiggyPrison::State::Free);
  } else {
    isFreed.resolver()();
  }
  co_await PickUnitsUp();
  co_await isFreed;
  const Outcome<Reservation> outcome = co_await confirmation;
  blocked.reset();
  // A failed request has no result to show, so this goes straight to what follows a closed result
  // screen: the camp's name and icon return, or the player leaves the dungeon.
  outcome ? ShowWinPopup(outcome.Value) : CallbackLosePopupClose();
}

Routine MonsterGroup::PickUnitsUp() {
  constexpr std::size_t Batches = 5;
  // A copy, because RemoveUnit() changes the group's list during the loop. The random swaps mix
  // the order in which the birds vanish.
  FighterList birds = GetUnitList();
  for (std::size_t swaps = birds.size(); swaps > 0; --swaps) {
    Ref<Fighter>& first = RandomUtils::Random(birds);
    std::swap(first, RandomUtils::Random(birds));
  }

  std::size_t inBatch = 0;
  for (const Ref<Fighter>& bird : birds) {
    if (!bird || bird->IsDead()) continue;  // poison can still kill birds
    const auto row = UnitRows().GetUnit(bird->GetId());
    if (Object* puff = row ? SpawnSkillEffect(row->GetDisappearEffect()) : nullptr) {
      puff->setPosition(bird->object().position());
      puff->setRotation(fromEuler(Vec3(0)));
      puff->setLocalScale(Vec3(1));
      PlayClip(SoundClip::EffectUiResultIconReaction);
    }
    RemoveUnit(*bird);
    bird->Disappear();
    // With 20 birds, a pause follows every 4th one, which makes 5 pauses. With fewer than 10, the
    // division gives 1 or 0, so a pause follows each bird.
    if (++inBatch < birds.size() / Batches) continue;
    inBatch = 0;
    co_await forSeconds(PickUpPause);
  }
}

void MonsterGroup::ShowWinPopup(Reservation spoils) {
  if (isPaused_ || !record_) return;
  spoils_ = std::move(spoils);
  const bool isBoss = row_->GetSort() == Sort::MapMiddleBoss || row_->GetSort() == Sort::MapFinalBoss;
  BattleResultScreen& screen = isInDungeon_ ? static_cast<BattleResultScreen&>(UIBattleResultDungeon::Open())
                               : isBoss     ? static_cast<BattleResultScreen&>(UIBattleResultBoss::Open())
                                            : UIBattleResult::Open();
  screen.Init(record_->GetBattleResultRank(), record_->GetReceivableBottleExp(), record_->GetBattleElapsedTime(),
              row_->GetRank3SecondTimeLimit(), &record_->GetBattleReward(),
              {this, &MonsterGroup::CallbackWinPopupClose});
}

void MonsterGroup::ShowLosePopup() {
  if (isPaused_) return;
  UIBattleResultDungeon::Open().Init(0, 0, 0, row_->GetRank3SecondTimeLimit(), nullptr,
                                     {this, &MonsterGroup::CallbackLosePopupClose});
}

void MonsterGroup::CallbackWinPopupClose() {
  CallbackLosePopupClose();
  // The exchange empties the field, so the same spoils can't be committed twice. This line also
  // runs if the group is paused, because only the callback above returns early then.
  std::exchange(spoils_, {}).Commit();
}

void MonsterGroup::CallbackLosePopupClose() {
  if (isPaused_) return;
  if (isInDungeon_) return CallLater(*this, "MoveToMyVillage", HomewardDelay);
  ShowMonsterName();
  UpdateMapIcon();
}

void MonsterGroup::MoveToMyVillage() {
  if (!isPaused_) ITravel::Required().LeaveMap(MapRows().GetMapMyVillageId(), true);
}

}  // namespace talvora

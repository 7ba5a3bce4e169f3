#include "client/state/GameData.hpp"

#include "client/foundation/UpdateEventManager.hpp"

namespace talvora {

GameData::GameData() = default;
GameData::~GameData() = default;

void GameData::Init() {
  ResetPlayer();
  ResetItems();
  ResetPiggies();
  ResetUnits();
  ResetWorks();
  ResetHistory();
  UpdateEventManager::Instance().AddUpdate(Action<>::of<&GameData::Update>(this));
}

bool GameData::IsMyVillage() const { return true; }

void GameData::Update() {}

}  // namespace talvora

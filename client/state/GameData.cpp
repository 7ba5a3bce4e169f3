#include "client/state/GameData.hpp"

namespace talvora {

GameData::GameData() = default;
GameData::~GameData() = default;

void GameData::Init() {}

}  // namespace talvora

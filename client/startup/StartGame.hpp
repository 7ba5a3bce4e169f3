#pragma once

namespace talvora {

class App;

// Registers the game's scenes, and creates the objects that start the game.
void StartGame(App& app);

}  // namespace talvora

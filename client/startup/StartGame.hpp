#pragma once

namespace talvora {

class App;

// Makes all types and scenes of the game known, and begins with its first scene.
void StartGame(App& app);

}  // namespace talvora

#pragma once

namespace talvora {

class App;

// Runs a game without servers until its packed bundles and sounds are loaded. Throws if they can't be loaded.
void LoadPackedContent(App& app);

}  // namespace talvora

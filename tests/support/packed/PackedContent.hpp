#pragma once

namespace talvora {

class App;

// For games without servers: steps this one until it has the packed bundles and sounds. Throws where they can't be
// loaded.
void LoadPackedContent(App& app);

}  // namespace talvora

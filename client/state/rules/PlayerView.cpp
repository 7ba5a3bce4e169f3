#include "client/state/rules/PlayerView.hpp"

namespace talvora {

// Each end connects him before he can act.
const PlayerView& Acting() { return dynamic_cast<const PlayerView&>(CurrentPlayer()); }

}  // namespace talvora

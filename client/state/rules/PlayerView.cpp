#include "client/state/rules/PlayerView.hpp"

namespace talvora {

// The cast can't fail, because both client and server connect a PlayerView before any check runs.
const PlayerView& Acting() { return dynamic_cast<const PlayerView&>(CurrentPlayer()); }

}  // namespace talvora

// Including the header registers the component.
#include "client/foundation/assets/SpriteFactory.hpp"

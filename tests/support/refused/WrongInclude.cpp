// As a source of a screen: the start builds on the screens, not the other way round.
#include "client/startup/GameSystem.hpp"

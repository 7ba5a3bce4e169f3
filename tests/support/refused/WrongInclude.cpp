// Must not compile as part of a screen's module: screens can't depend on the startup.
#include "client/startup/GameSystem.hpp"

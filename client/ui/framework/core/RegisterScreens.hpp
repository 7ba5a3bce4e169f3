#pragma once

namespace talvora {

// Makes the framework's own screens known.
void RegisterFrameworkScreens();

}  // namespace talvora

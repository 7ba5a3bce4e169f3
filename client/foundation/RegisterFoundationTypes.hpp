#pragma once

namespace talvora {

// Makes the small components known that only templates and scenes name. The start of the game calls it.
void RegisterFoundationTypes();

}  // namespace talvora

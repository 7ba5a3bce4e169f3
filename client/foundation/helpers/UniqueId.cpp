// Including the header registers the component.
#include "client/foundation/helpers/UniqueId.hpp"

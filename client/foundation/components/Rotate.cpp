// Including the header registers the component.
#include "client/foundation/components/Rotate.hpp"

// Including the header registers the component.
#include "client/foundation/components/TransformSync.hpp"

// This file only includes the header, which registers the component.
#include "client/foundation/components/TransformSync.hpp"

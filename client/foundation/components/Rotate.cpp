// The component registers itself wherever its header is compiled.
#include "client/foundation/components/Rotate.hpp"

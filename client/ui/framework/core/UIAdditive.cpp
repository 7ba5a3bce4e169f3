// The component registers itself wherever its header is compiled.
#include "client/ui/framework/core/UIAdditive.hpp"

// Including the header registers the component.
#include "client/ui/framework/core/UIAdditive.hpp"

// Including the header registers the component.
#include "client/ui/account/UILoad.hpp"

// The component registers itself wherever its header is compiled.
#include "client/ui/account/UILoad.hpp"

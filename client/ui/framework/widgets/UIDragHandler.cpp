// This file exists only to include the header, which registers the component.
#include "client/ui/framework/widgets/UIDragHandler.hpp"

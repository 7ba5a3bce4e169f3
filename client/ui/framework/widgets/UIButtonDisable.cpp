// Including the header registers the component.
#include "client/ui/framework/widgets/UIButtonDisable.hpp"

// Including the header registers its types for the templates.
#include "client/ui/community/guild/master/UIGuildMasterGuildStarUsageDetailPopup.hpp"

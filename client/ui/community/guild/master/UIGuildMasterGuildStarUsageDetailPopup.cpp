// Makes its types known to the templates.
#include "client/ui/community/guild/master/UIGuildMasterGuildStarUsageDetailPopup.hpp"

#pragma once

#include "client/ui/community/guild/common/GuildPart.hpp"

namespace talvora {

// A row for what a member has donated, earned and spent. The list remains empty, because the server doesn't record
// this.
class UIGuildMasterGuildStarUsageDetailElement : public GuildPart {
  DESCRIBE()
};

class UIGuildMasterGuildStarUsageDetailPopup : public GuildPopup {
  Ref<Object> UsageList;

  DESCRIBE(INHERITS(GuildPopup), FIELDS(UsageList))
};

}  // namespace talvora

#pragma once

#include "client/ui/community/guild/common/GuildPart.hpp"

namespace talvora {

// What a member has given, earned and spent. The server keeps no such account, so nothing fills it.
class UIGuildMasterGuildStarUsageDetailElement : public GuildPart {
  DESCRIBE()
};

class UIGuildMasterGuildStarUsageDetailPopup : public GuildPopup {
  Ref<Object> UsageList;

  DESCRIBE(INHERITS(GuildPopup), FIELDS(UsageList))
};

}  // namespace talvora

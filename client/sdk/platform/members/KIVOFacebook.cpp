#include "client/sdk/platform/members/KIVOFacebook.hpp"

#include "client/sdk/platform/bridge/KIVOLog.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

void KIVOFacebook::LogProfiles(const std::vector<KIVOFacebookProfile>& profiles) {
  std::string lines;
  for (const KIVOFacebookProfile& profile : profiles) {
    lines += formatText("Facebook ID : {0}, Member no : {1}\n", profile.GetFacebookId(), profile.GetMemberNo());
  }
  if (!lines.empty()) KIVOLog::Debug(lines);
}

}  // namespace talvora

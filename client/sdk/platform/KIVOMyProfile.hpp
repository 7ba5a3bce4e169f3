#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "client/sdk/platform/KIVOResult.hpp"

namespace talvora {

// The player's own profile. The platform keeps what it says for as long as this lives.
class KIVOMyProfile {
 public:
  // The profile is there only after a success, and only during the call.
  static void LoadMyProfile(std::function<void(const KIVOResult&, const KIVOMyProfile*)> callback);

  KIVOMyProfile(const KIVOMyProfile&) = delete;
  ~KIVOMyProfile();

  std::int64_t GetMemberNo() const;
  std::string GetProfileImageURL(bool isThumbnail) const;

 private:
  explicit KIVOMyProfile(std::int32_t index) : index_(index) {}
  std::int32_t index_;
};

}  // namespace talvora

#pragma once

#include <span>

#include "client/sdk/platform/members/KIVOMyProfile.hpp"

namespace talvora {

// Stubs for profile functions. The game uses KIVOProfile and KIVOMyProfile instead.
class KivoProfileImpl : public Singleton<KivoProfileImpl> {
 public:
  void LoadProfile(std::span<const std::int64_t> /*memberNos*/, int /*handle*/) {}
  void LoadDetailProfile(std::int32_t /*profileNum*/, int /*handle*/) {}
  void LoadMyProfile(const kivo::Answer<KIVOMyProfile>::Callback&) {}
  void ReportNickname(const std::string&, int /*handle*/) {}
  void ReportBirthDate(std::int32_t /*year*/, std::int32_t /*month*/, std::int32_t /*day*/, int /*handle*/) {}
  void ReportGender(KIVOGender, int /*handle*/) {}
  void ReportTodayWords(const std::string&, int /*handle*/) {}

  std::int64_t GetMemberNo(ObjectIndex) const { return -1; }
  std::int32_t GetAge(ObjectIndex) const { return -1; }
  KIVOGender GetGender(ObjectIndex) const { return KIVOGender::Unknown; }
  std::string GetNickname(ObjectIndex) const { return ""; }
  std::string GetProfileImageURL(ObjectIndex, bool /*isThumbnail*/) const { return ""; }
  std::string GetLastLoginDate(ObjectIndex) const { return ""; }
  std::string GetTodayWords(ObjectIndex) const { return ""; }
};

}  // namespace talvora

#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "client/foundation/Singleton.hpp"

namespace talvora {

class KIVOMessage;
enum class KIVOGender : std::int32_t;

// Events from the platform.
struct KIVOEventListener : Singleton<KIVOEventListener> {
  Signal<> BeforeLogin, AfterLogin;
  Signal<> BeforeLogout, AfterLogout;
  Signal<> BeforeResetAccount, AfterResetAccount;
  Signal<> BeforeMappingToAccount, AfterMappingToAccount;

  // The platform's own screens.
  Signal<> UiShow, UiHide, UiClose;

  Signal<const KIVOMessage&> MessageReceive;  // released after the call
  // Game number, packet type, sender and data.
  Signal<std::int32_t, std::int32_t, std::int64_t, const std::vector<std::uint8_t>&> PacketReceive;
  Signal<const std::map<std::string, std::string>&> PushNotificationReceive;

  // Changes to the player's own profile, with the new value if the platform sends it.
  Signal<> MyProfileAllPropertiesChange, MyProfileImageChange, MyProfileIdpIDChange, MyProfileExposeIdpIDChange;
  Signal<const std::string&> MyProfileNicknameChange, MyProfileTodayWordsChange, MyProfilePhoneNoChange,
      MyProfileGameUserDataChange;
  Signal<std::int32_t> MyProfileBirthDateChange;  // the age
  Signal<KIVOGender> MyProfileGenderChange;
  Signal<bool> MyProfileExposeOnlineChange, MyProfileExposeAgeChange, MyProfileExposeGenderChange,
      MyProfileUseAddressBookChange;
};

}  // namespace talvora

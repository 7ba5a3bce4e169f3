#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "client/foundation/Singleton.hpp"

namespace talvora {

class KIVOMessage;
enum class KIVOGender : std::int32_t;

// What the platform tells by itself, whoever has caused it.
struct KIVOEventListener : Singleton<KIVOEventListener> {
  Signal<> BeforeLogin, AfterLogin;
  Signal<> BeforeLogout, AfterLogout;
  Signal<> BeforeResetAccount, AfterResetAccount;
  Signal<> BeforeMappingToAccount, AfterMappingToAccount;

  // Of the platform's own screens.
  Signal<> UiShow, UiHide, UiClose;

  Signal<const KIVOMessage&> MessageReceive;  // which is released afterwards
  // The game's number, the packet's type, its sender, its bytes.
  Signal<std::int32_t, std::int32_t, std::int64_t, const std::vector<std::uint8_t>&> PacketReceive;
  Signal<const std::map<std::string, std::string>&> PushNotificationReceive;

  // Of the player's own profile, with the new value where there is one.
  Signal<> MyProfileAllPropertiesChange, MyProfileImageChange, MyProfileIdpIDChange, MyProfileExposeIdpIDChange;
  Signal<const std::string&> MyProfileNicknameChange, MyProfileTodayWordsChange, MyProfilePhoneNoChange,
      MyProfileGameUserDataChange;
  Signal<std::int32_t> MyProfileBirthDateChange;  // the age
  Signal<KIVOGender> MyProfileGenderChange;
  Signal<bool> MyProfileExposeOnlineChange, MyProfileExposeAgeChange, MyProfileExposeGenderChange,
      MyProfileUseAddressBookChange;
};

}  // namespace talvora

#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "client/foundation/Singleton.hpp"

namespace talvora {

class KIVOMessage;
enum class KIVOGender : std::int32_t;

struct KIVOEventListener : Singleton<KIVOEventListener> {
  Signal<> BeforeLogin, AfterLogin;
  Signal<> BeforeLogout, AfterLogout;
  Signal<> BeforeResetAccount, AfterResetAccount;
  Signal<> BeforeMappingToAccount, AfterMappingToAccount;

  // Fired when the platform's own screens open, hide and close.
  Signal<> UiShow, UiHide, UiClose;

  Signal<const KIVOMessage&> MessageReceive;  // the message is only valid during the call
  // Fired when another member has sent data with KIVOMessage::SendPacket. Passes the game number, the packet type, the
  // sender and the data.
  Signal<std::int32_t, std::int32_t, std::int64_t, const std::vector<std::uint8_t>&> PacketReceive;
  Signal<const std::map<std::string, std::string>&> PushNotificationReceive;

  // Fired when the player's own profile changes, with the new value if the platform sends it.
  Signal<> MyProfileAllPropertiesChange, MyProfileImageChange, MyProfileIdpIDChange, MyProfileExposeIdpIDChange;
  Signal<const std::string&> MyProfileNicknameChange, MyProfileTodayWordsChange, MyProfilePhoneNoChange,
      MyProfileGameUserDataChange;
  Signal<std::int32_t> MyProfileBirthDateChange;  // passes the age instead of the date
  Signal<KIVOGender> MyProfileGenderChange;
  Signal<bool> MyProfileExposeOnlineChange, MyProfileExposeAgeChange, MyProfileExposeGenderChange,
      MyProfileUseAddressBookChange;
};

}  // namespace talvora

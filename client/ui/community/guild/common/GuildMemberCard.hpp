#pragma once

#include "client/state/social/GuildState.hpp"
#include "client/ui/community/guild/common/GuildPart.hpp"
#include "client/ui/community/people/UIProfileImage.hpp"

namespace talvora {

// Shows a player's picture, level and name.
class GuildMemberCard : public Component {
 public:
  void Show(const GuildState::GuildMemberInfo& member) { Show(member.GetId(), member.GetLevel(), member.GetName()); }
  void Show(std::int64_t userId, std::uint32_t level, std::string_view name);

 private:
  std::string LevelFormat = "LV{0}";
  Ref<UIProfileImage> ProfileImage;
  Ref<Text> LevelNumText, NameText;
  Ref<Object> MasterImage;  // shown for the master of the player's own guild

  DESCRIBE(FIELDS(LevelFormat, ProfileImage, LevelNumText, NameText, MasterImage))
};

}  // namespace talvora

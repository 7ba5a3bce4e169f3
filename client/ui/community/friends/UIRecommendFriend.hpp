#pragma once

#include <string>

#include "client/ui/community/friends/PlayerList.hpp"
#include "engine/ui/widgets/InputField.hpp"

namespace talvora {

// Lists players suggested by the server, or found by name. Players added as friends are removed from the list.
class UIRecommendFriend : public ScreenPart {
 private:
  void OnShown() override;
  void ShowRecommended(PlayerList::Players players);
  void OnFind(const std::string& friendName);
  void OnClickFind() { OnFind(InputFind->text()); }

  Ref<PlayerList> List;
  Ref<InputField> InputFind;
  Ref<Object> TextNoFriend;

  DESCRIBE(FIELDS(List, InputFind, TextNoFriend), OPERATIONS(OnClickFind))
};

}  // namespace talvora

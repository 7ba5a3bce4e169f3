#pragma once

#include <string>

#include "client/ui/community/friends/PlayerList.hpp"
#include "engine/ui/widgets/InputField.hpp"

namespace talvora {

// Players whom the server suggests, or finds by their name. Whoever is added leaves the list.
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

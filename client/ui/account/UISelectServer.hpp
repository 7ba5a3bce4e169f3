#pragma once

#include <string_view>

#include "client/sdk/device/ServerList.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

// Lets developers choose the game server.
class UISelectServer : public Screen<UISelectServer, Layer::Sub> {
 public:
  static constexpr std::string_view Path = "UI/Launcher/";

  Ref<RectTransform> List;  // parent of the buttons
  Ref<Button> ObjectItem;   // template of a button, with a text as child

  void Init(Action<ServerList> onSelect) { onSelect_ = std::move(onSelect); }
  void OnClickServer(ServerList server);

  void onCreated() override;

 private:
  Action<ServerList> onSelect_;

  DESCRIBE(FIELDS(List, ObjectItem))
};

}  // namespace talvora

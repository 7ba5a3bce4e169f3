#pragma once

#include <functional>
#include <string_view>

#include "client/sdk/device/ServerList.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

// Lets developers choose the game server.
class UISelectServer : public Component {
 public:
  static constexpr std::string_view Path = "UI/Launcher/";

  Ref<RectTransform> List;  // of the buttons
  Ref<Button> ObjectItem;   // the pattern of each, which has a text below it

  void Init(std::function<void(ServerList)> onSelect) { onSelect_ = std::move(onSelect); }
  void OnClickServer(ServerList server);

  void onCreated() override;
  static void Describe(TypeInfo<UISelectServer>& type);

 private:
  std::function<void(ServerList)> onSelect_;
};

}  // namespace talvora

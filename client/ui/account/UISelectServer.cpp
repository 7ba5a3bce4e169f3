/*
 * Builds one button per server by cloning a template, and passes the chosen server to the callback
 * from Init.
 */
#include "client/ui/account/UISelectServer.hpp"

#include <utility>

#include "engine/scene/World.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

void UISelectServer::onCreated() {
  // Counts from 0 up to, but not including, Max, so the servers need consecutive values below Max.
  for (int i = 0; i < static_cast<int>(ServerList::Max); ++i) {
    const auto server = static_cast<ServerList>(i);
    Object& item = world().clone(ObjectItem->object(), &List->object());
    item.name = NameOf(server);
    if (Text* label = item.getInChildren<Text>(true)) label->setText(item.name);
    // Each handler captures its own copy of `server`, so the button made for value 2 reports value
    // 2.
    item.get<Button>()->clicked.Add({this, [this, server] { OnClickServer(server); }});
    item.setActive(true);
  }
  ObjectItem->object().setActive(false);
}

void UISelectServer::OnClickServer(ServerList server) {
  std::exchange(onSelect_, nullptr)(server);
  Close();
}

}  // namespace talvora

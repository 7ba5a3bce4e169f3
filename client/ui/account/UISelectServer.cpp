#include "client/ui/account/UISelectServer.hpp"

#include <utility>

#include "client/ui/framework/core/UIManager.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

void UISelectServer::onCreated() {
  for (int i = 0; i < static_cast<int>(ServerList::Max); ++i) {
    const auto server = static_cast<ServerList>(i);
    Object& item = world().clone(ObjectItem->object(), &List->object());
    item.name = NameOf(server);
    if (Text* label = item.getInChildren<Text>(true)) label->setText(item.name);
    item.get<Button>()->clicked.Add([this, server] { OnClickServer(server); });
    item.setActive(true);
  }
  ObjectItem->object().setActive(false);
}

void UISelectServer::OnClickServer(ServerList server) {
  if (const auto select = std::exchange(onSelect_, nullptr)) select(server);
  UIManager::Instance().DeactivateUI<UISelectServer>();
}

void UISelectServer::Describe(TypeInfo<UISelectServer>& type) {
  type.field("List", &UISelectServer::List).field("ObjectItem", &UISelectServer::ObjectItem);
}

}  // namespace talvora

#include "client/startup/UIPlayerOverview.hpp"

#include "client/state/GameData.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

void UIPlayerOverview::onEnabled() {
  const GameData& data = GameData::Instance();
  const GameData::Player& player = data.PlayerData();
  TextName->setText(formatText("{0} · level {1}", player.Nickname, player.Level()));
  TextGoods->setText(
      formatText("💎 {0:#,0}   🪙 {1:#,0}", player.GetGoods(Currency::Gem), player.GetGoods(Currency::Gold)));
}

void UIPlayerOverview::Describe(TypeInfo<UIPlayerOverview>& type) {
  type.field("TextName", &UIPlayerOverview::TextName)
      .field("TextGoods", &UIPlayerOverview::TextGoods)
      .field("TextVillage", &UIPlayerOverview::TextVillage)
      .field("TextAnimals", &UIPlayerOverview::TextAnimals);
}

}  // namespace talvora

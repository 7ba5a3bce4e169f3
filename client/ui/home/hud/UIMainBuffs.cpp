/*
 * Keeps one icon for each running buff that has a mark, and one description that they share. From
 * OnShown on, UpdateIcons calls UpdateBuff every second, which removes the icons of ended buffs
 * and clones Sample for new ones. A tap starts ShowDescription, whose handle is kept so that the
 * next tap can stop it.
 */
#include "client/ui/home/hud/UIMainBuffs.hpp"

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/helpers/ObjectExtension.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "engine/base/Format.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

void UIMainBuffs::OnShown() {
  Description->setActive(false);
  start(*this, UpdateIcons());
}

Routine UIMainBuffs::UpdateIcons() {
  for (;;) {
    UpdateBuff();
    co_await forSeconds(1);
  }
}

void UIMainBuffs::UpdateBuff() {
  const PlayerState::Player& player = Self();
  // The object and its entry go together, so a buff that starts again later gets a new icon.
  std::erase_if(icons_, [&](const auto& icon) {
    const bool isOver = !player.GetBuff(icon.first);
    if (isOver) icon.second->destroy();
    return isOver;
  });
  for (const auto& [id, row] : SkillRows().BuffDictionary()) {
    if (row->IsMark && player.GetBuff(id) && !icons_.contains(id)) AddIcon(id, row->ResourceName);
  }
}

void UIMainBuffs::AddIcon(std::int32_t buffId, const std::string& sprite) {
  Object& icon = world().clone(*Sample, Sample->parent());
  icon.name = sprite;
  icon.setActive(true);
  ImageExtension::ChangeSprite(*icon.child("Icon")->get<Image>(), sprite, false);
  UIExtension::SetOnClick(icon, {this, [this, buffId] { SetBuffDescription(buffId); }});
  icons_[buffId] = icon;
}

// Closes the open description, even if it belongs to another buff. If none is open, opens this buff's description.
void UIMainBuffs::SetBuffDescription(std::int32_t buffId) {
  if (!AcceptsTap(object()) || !icons_.contains(buffId)) return;
  // Without this, the countdown of an earlier tap would close a description that was reopened
  // within its three seconds.
  describing_.stop();
  Description->setActive(!Description->isActiveSelf());
  if (!Description->isActiveSelf()) return;
  SetPositionX(*Description, icons_[buffId]->position().x);
  describing_ = start(*this, ShowDescription(buffId));
}

Routine UIMainBuffs::ShowDescription(std::int32_t buffId) {
  constexpr int Seconds = 3;
  // Writes the text at 0, 1 and 2 seconds and closes after 3, so the time left counts down while
  // it is read.
  for (int second = 0; second < Seconds; ++second) {
    SetBuffDescriptionText(buffId);
    co_await forSeconds(1);
  }
  Description->setActive(false);
}

void UIMainBuffs::SetBuffDescriptionText(std::int32_t buffId) {
  const auto row = SkillRows().GetBuff(buffId);
  const auto* buff = Self().GetBuff(buffId);
  // The buff can end while its description is open. The last text then stays until the description
  // closes.
  if (!row || !buff) return;
  const TimeSpan left = Timer::GetRemainTimeSpan(buff->GetFinishTime());
  const std::int64_t hours = left.TotalSeconds / TimeSpan::Hour;
  TextDescription->setText(hours < 1 ? formatText(row->DescriptionLessOneMinute(), left.Minutes(), left.Seconds())
                                     : formatText(row->DescriptionNormal(), hours, left.Minutes()));
}

}  // namespace talvora

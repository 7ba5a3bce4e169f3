/*
 * Fills the portrait with Init and animates its entrance with Show. The two are separate, so the
 * face can change to the thanks without another entrance.
 */
#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/home/quests/Portraits.hpp"
#include "engine/flow/Tween.hpp"

namespace talvora {

// The portrait of the character who gives the selected quest.
class UIQuestNpc : public Screen<UIQuestNpc> {
 public:
  static constexpr std::string_view Path = "UI/Default/";

  using Face = NpcFace;

  void Init(std::int32_t npcId, Face face) { ShowPortrait(*NpcImage, npcId, face); }
  void Show();
  void Hide() { Close(); }

  void onCreated() override;

 private:
  void OnHidden() override;
  void OnTweenUpdate(float value);

  Ref<Image> NpcImage;
  // Read once in onCreated, before an entrance can move the image.
  Vec2 initialAnchoredPosition_{0};
  TweenHandle entering_;

  DESCRIBE(FIELDS(NpcImage))
};

}  // namespace talvora

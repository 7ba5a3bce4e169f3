/*
 * Declares the menu screen that sorts tools into two groups, scenes and actions.
 */
#pragma once

#include "client/tools/menu/Tools.hpp"
#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

// The developers' menu.
class UITools : public Screen<UITools, Layer::Debug> {
 public:
  static constexpr std::string_view Path = "UI/Tools/";
  static UIShow DefaultShow() { return UIShow::AsPopup(); }

 private:
  void OnShown() override;
  void AddButton(const Tool& tool);
  void RunTool(const Tool& tool);
  void OnClickBackToGame();
  void OnClickClose() { Close(); }
  void OnClickDim() { Close(); }

  // AddButton clones the two bases into Scenes and Actions. OnShown destroys all children of these
  // groups, so the bases must lie outside them.
  Ref<Object> Scenes, Actions, SceneBase, ActionBase;

  DESCRIBE(FIELDS(Scenes, Actions, SceneBase, ActionBase), OPERATIONS(OnClickBackToGame, OnClickClose, OnClickDim))
};

}  // namespace talvora

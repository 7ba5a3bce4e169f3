/*
 * Builds the developers' menu from the Tools table and runs the chosen entry. An entry with a
 * function calls it in the running game, while one without stops the game and loads its scene.
 */
#include "client/tools/menu/UITools.hpp"

#include "client/tools/menu/UIToolsButton.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {
namespace {

void EnterScene(std::string_view scene) {
  GameControl::Instance().Stop();
  UIManager::Instance().HideDim();
  UIManager::Instance().DeactivateAll();
  World::current().loadScene(std::string(scene));
  // Opened after Stop, so that UIToolsButton::OnShown finds the game stopped and takes over the
  // back key.
  UIToolsButton::Open();
}

}  // namespace

void UITools::OnShown() {
  for (Object* group : {Scenes.get(), Actions.get()}) {
    for (Object* button : group->children()) button->destroy();
  }
  for (const Tool& tool : Tools) AddButton(tool);
}

void UITools::AddButton(const Tool& tool) {
  Object& made = tool.Run ? world().clone(*ActionBase, Actions.get()) : world().clone(*SceneBase, Scenes.get());
  made.child("Label")->get<Text>()->setText(std::string(tool.Label));
  Button& button = *made.get<Button>();
  // Functions need a running game, but scenes can follow one another while it is stopped.
  button.setInteractable(!tool.Run || !GameControl::Instance().IsStopped());
  // The reference stays valid because Tools is a constant array with static storage.
  button.clicked.Add({this, [this, &tool] { RunTool(tool); }});
}

void UITools::RunTool(const Tool& tool) { tool.Run ? tool.Run() : EnterScene(tool.Scene); }

void UITools::OnClickBackToGame() {
  if (GameControl::Instance().IsStopped()) return GameControl::Instance().Restart();
  Close();
}

}  // namespace talvora

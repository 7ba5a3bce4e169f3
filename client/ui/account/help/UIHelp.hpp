#pragma once

#include <string>

#include "client/ui/account/help/UIHelpItems.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"

namespace talvora {

// The tab of a chapter, or of a page within a chapter. Indexes start at 1.
class UIHelpTabItem : public ScreenPart {
 public:
  int Index() const { return index_; }
  // If `title` is empty, keeps the template's text.
  void Init(int index, const std::string& title = {});
  void SetSelected(bool selected) { Selected->setActive(selected); }

  Action<const UIHelpTabItem&> OnChosen;

 private:
  void OnClickTab() { OnChosen(*this); }

  Ref<Object> Selected;
  Ref<Text> Title;
  int index_ = 0;

  DESCRIBE(FIELDS(Selected, Title), OPERATIONS(OnClickTab))
};

// Shows the pages of the help table, with the pictures "Help_CHAPTER_PAGE". Opens at the page that was shown last.
class UIHelp : public Screen<UIHelp, Layer::Popup>, public IHelpScreen {
 public:
  static constexpr std::string_view Path = "UI/Options/";
  static constexpr ScreenPolicy Policy{.HidesOnLeaving = GameArea::Any};
  static UIShow DefaultShow() { return Destinations::SlideInFromAbove(); }

  void ShowUIHelp(int category, int subCategory = 1) override;
  void SetSelectedCategory(int mainCategory, int subCategory);  // takes effect when the screen opens
  void SelectCategory(int mainCategory, int subCategory = 1);
  void OnClose() { Close({.anim = UIAnimationType::SlideUp}); }

  void onCreated() override;

 private:
  void OnShown() override { SelectCategory(selectedMain_, selectedSub_); }
  void OnSelectMainTab(const UIHelpTabItem& tabItem) { SelectCategory(tabItem.Index()); }
  void OnSelectSubTab(const UIHelpTabItem& tabItem) { SelectCategory(selectedMain_, tabItem.Index()); }
  void OnClickBack() { OnClose(); }
  void OnClickDim() { OnClose(); }

  void InitSubCategory();
  void UpdateContents();
  void UpdatePage();

  Ref<Object> MainTabGroup, SubTabGroup;
  Ref<Object> PageRoot, ItemRoot;  // only one of them is visible
  Ref<Image> PagePicture;
  Ref<Text> PageText;
  Ref<UIHelpItemElementController> ItemScroll;
  int selectedMain_ = 1, selectedSub_ = 1;

  DESCRIBE(FIELDS(MainTabGroup, SubTabGroup, PageRoot, ItemRoot, PagePicture, PageText, ItemScroll),
           OPERATIONS(OnClickBack, OnClickDim))
};

}  // namespace talvora

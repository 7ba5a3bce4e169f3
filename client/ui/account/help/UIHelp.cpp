/*
 * Shows help pages by chapter and page number, with one row of tabs for each. All selections go
 * through SelectCategory, which stores the numbers, relabels the page tabs, marks the selected
 * tabs, and then shows either a text page or a product list. The stored numbers outlive the
 * closing of the screen, and OnShown selects them again.
 */
#include "client/ui/account/help/UIHelp.hpp"

#include <algorithm>

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/masterdata/tables/CommunityTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

// From its second page on, each page of this chapter lists the products of one grade.
constexpr int ProductsChapter = 6, FirstProductsPage = 2;

// InitSubCategory hides tabs and later shows them again, so the result must include inactive ones.
// The order of the tabs matters too, because their numbers come from their positions.
std::vector<UIHelpTabItem*> TabsOf(const Object& group) { return group.getAllInChildren<UIHelpTabItem>(true); }

}  // namespace

void UIHelpTabItem::Init(int index, const std::string& title) {
  index_ = index;
  if (!title.empty()) Title->setText(title);
}

void UIHelp::onCreated() {
  int chapter = 0;
  // Chapter tabs get their numbers once, here, and keep the titles of their template. Page tabs
  // get only the handler, because their numbers and titles depend on the chapter.
  for (UIHelpTabItem* tab : TabsOf(*MainTabGroup)) {
    tab->Init(++chapter);
    tab->OnChosen = {this, &UIHelp::OnSelectMainTab};
  }
  for (UIHelpTabItem* tab : TabsOf(*SubTabGroup)) tab->OnChosen = {this, &UIHelp::OnSelectSubTab};
}

void UIHelp::ShowUIHelp(int category, int subCategory) {
  Open();
  // OnShown selects the stored page, so the requested one is selected after opening to replace it.
  SelectCategory(category, subCategory);
}

void UIHelp::SetSelectedCategory(int mainCategory, int subCategory) {
  selectedMain_ = mainCategory;
  selectedSub_ = subCategory;
  // Uses selectedMain_, so it must come after the assignments.
  InitSubCategory();
}

void UIHelp::SelectCategory(int mainCategory, int subCategory) {
  SetSelectedCategory(mainCategory, subCategory);
  UpdateContents();
  // The page number gives the grade: page 2 of chapter 6 lists grade 1, and page 3 lists grade 2.
  // Page 1 is an ordinary text page.
  const bool listsProducts = mainCategory == ProductsChapter && subCategory >= FirstProductsPage;
  ItemRoot->setActive(listsProducts);
  if (!listsProducts) return UpdatePage();
  PageRoot->setActive(false);
  ItemScroll->Init(ItemRow::Grade{subCategory - 1});
}

void UIHelp::InitSubCategory() {
  const std::vector<std::string> titles = CommunityRows().GetHelpSubCategoryTexts(selectedMain_);
  std::size_t page = 0;
  for (UIHelpTabItem* tab : TabsOf(*SubTabGroup)) {
    // With 3 titles and 5 tabs, the first three tabs get the indexes 1 to 3 and the other two are
    // hidden. Titles beyond the last tab aren't shown.
    tab->object().setActive(page < titles.size());
    if (page < titles.size()) tab->Init(static_cast<int>(page) + 1, titles[page]);
    ++page;
  }
}

void UIHelp::UpdateContents() {
  // Compares the indexes that Init has assigned, so the page tabs must be set up for the chapter
  // before this runs.
  for (UIHelpTabItem* tab : TabsOf(*MainTabGroup)) tab->SetSelected(tab->Index() == selectedMain_);
  for (UIHelpTabItem* tab : TabsOf(*SubTabGroup)) tab->SetSelected(tab->Index() == selectedSub_);
}

void UIHelp::UpdatePage() {
  const auto rows = CommunityRows().GetHelps();
  const auto page = std::ranges::find_if(
      rows, [this](const auto& row) { return row->MainCategory == selectedMain_ && row->SubCategory == selectedSub_; });
  PageRoot->setActive(page != rows.end());
  // A page without a row in the table is hidden, and its old text and picture are left untouched.
  if (page == rows.end()) return;
  PageText->setText((*page)->Script());
  ImageExtension::ChangeSprite(*PagePicture, formatText("Help_{0}_{1}", selectedMain_, selectedSub_), false);
}

}  // namespace talvora

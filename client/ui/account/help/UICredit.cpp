/*
 * Reads the credits from a JSON asset once, when the screen is created, and shows them in a
 * scrolling list. ReadCredit turns each JSON row into a CreditData, and the list's callback passes
 * it to a UICreditText, which shows only the labels that fit the row's type. The rows keep the
 * order of the file.
 */
#include "client/ui/account/help/UICredit.hpp"

#include <nlohmann/json.hpp>

#include "client/foundation/assets/JsonAsset.hpp"
#include "client/foundation/helpers/Utils.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/ui/framework/core/WebViews.hpp"

namespace talvora {
namespace {

// Replaces "{0}" with the game's version. Doesn't use formatText, because the text may contain other braces.
std::string InsertVersion(std::string text) {
  constexpr std::string_view Place = "{0}";
  const std::string version = Utils::GetVersion();
  // The search continues behind the inserted version, so a version that itself contained "{0}"
  // couldn't cause an endless loop. With version "1.2" and text "v{0}", the match is at 1 and the
  // search goes on at 4.
  for (std::size_t at = text.find(Place); at != text.npos; at = text.find(Place, at + version.size()))
    text.replace(at, Place.size(), version);
  return text;
}

// Tolerates incomplete rows: a missing or mistyped text becomes empty, and a missing or
// non-integer type becomes 0, which is NONE and shows nothing. A type of 3 is an ELEMENT.
UICredit::CreditData ReadCredit(const nlohmann::ordered_json& row) {
  const auto text = [&](const char* key) {
    return row.contains(key) && row[key].is_string() ? std::string(row[key]) : "";
  };
  const int type = row.contains("type") && row["type"].is_number_integer() ? row["type"].get<int>() : 0;
  return {UICreditText::TextType{type}, text("belong"), text("name"), text("kor"), text("text")};
}

}  // namespace

void UICreditText::Init(const CreditData& row) {
  // Sets every label on each call, so a view that is given another row keeps nothing of the
  // previous one. An ELEMENT without a Korean name hides only that label.
  const auto show = [&](Text& label, TextType type, const std::string& text) {
    label.object().setActive(row.type == type && !text.empty());
    label.setText(text);
  };
  // TextOf returns the key itself if there is no such text, so names don't need a translation.
  show(*TitleText, TextType::TITLE, TextOf(row.text));
  show(*DescriptionText, TextType::DESCRIPT, InsertVersion(TextOf(row.text)));
  show(*BelongText, TextType::ELEMENT, TextOf(row.belong));
  show(*NameText, TextType::ELEMENT, TextOf(row.name));
  show(*NameKorText, TextType::ELEMENT, row.kor);
  // Cleared for other types, so that OnClick can't keep the address of an earlier row.
  link_ = row.type == TextType::LINK ? row.text : "";
  Link->setActive(!link_.empty());
}

void UICreditText::OnClick() { Utils::ShowWebView(link_); }

void UICredit::onCreated() {
  const nlohmann::ordered_json file = LoadJsonAsset("Data/Credit");
  // Without a list of items, the credits stay empty and the screen shows no rows.
  if (!file.contains("items") || !file["items"].is_array()) return;
  for (const auto& row : file["items"]) creditList_.push_back(ReadCredit(row));
}

// The pointer refers to an element of creditList_, so it is valid only as long as the list doesn't
// change.
const UICredit::CreditData* UICredit::GetCreditData(int idx) const {
  return idx >= 0 && idx < GetCreditDataListLength() ? &creditList_[static_cast<std::size_t>(idx)] : nullptr;
}

void UICredit::OnShown() {
  infiniteContents->Init();
  // The number of items equals the length of creditList_, so GetCreditData doesn't return null for
  // the rows requested here.
  infiniteContents->SetItems(creditList_.size(), {this, [this](int row, Object& view) {
                                                    view.get<UICreditText>()->Init(*GetCreditData(row));
                                                  }});
}

void UICredit::onUpdate() {
  RectTransform& contents = infiniteContents->rect();
  const Vec3 position = contents.anchoredPosition();
  // Stops once the offset reaches the height of the contents. With a height of 500, the last step
  // goes from 499 to 500.
  if (position.y < contents.height()) contents.setAnchoredPosition(position + Vec3(0, 1, 0));
}

}  // namespace talvora

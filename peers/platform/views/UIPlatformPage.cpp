/*
 * Downloads a web page and reduces it to a title and paragraphs of plain text. Show opens the view
 * and starts Load, which waits for the response one frame at a time and then runs ExtractText on
 * the result.
 */
#include "peers/platform/views/UIPlatformPage.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/sdk/platform/util/KIVOUiNames.hpp"
#include "engine/app/App.hpp"
#include "engine/platform/Http.hpp"

namespace talvora {
namespace {

constexpr std::size_t LongestPage = 20'000;  // in bytes; longer pages are cut off
// "&amp;" must stay last. Otherwise "&amp;lt;" would first become "&lt;" and then "<".
constexpr std::pair<std::string_view, char> Entities[] = {
    {"&lt;", '<'}, {"&gt;", '>'}, {"&quot;", '"'}, {"&amp;", '&'}};

// Returns the text of all elements with this name, as paragraphs without tags.
std::string ExtractText(std::string_view html, const std::string& element) {
  std::string words;
  for (std::size_t begin; (begin = html.find("<" + element)) != html.npos;) {
    html.remove_prefix(begin + 1 + element.size());
    if (html.find_first_of(" >") != 0) continue;  // a longer element name, such as "pre" for "p"
    // Without a closing tag, for example where the page was cut off, the rest of the text is
    // taken.
    const std::string_view inner = html.substr(0, html.find("</" + element + ">"));
    html.remove_prefix(inner.size());
    if (!words.empty()) words += "\n\n";
    // Starts inside the opening tag, whose attributes are still ahead. ` class="a">Hi <b>you</b>`
    // gives "Hi you".
    for (bool isInTag = true; const char letter : inner) {
      isInTag |= letter == '<';
      if (!isInTag) words += letter;
      isInTag &= letter != '>';
    }
  }
  for (const auto& [name, letter] : Entities)
    for (std::size_t at = 0; (at = words.find(name, at)) != words.npos; ++at) words.replace(at, name.size(), 1, letter);
  return words;
}

}  // namespace

void UIPlatformPage::Show(LocalPlatform::Page page) {
  UIPlatformPage& view = Open({.dim = UIDimType::Full});
  view.closed_.SetCallback({NoOwner, std::move(page.onClose)});
  // Stops the loading of an earlier page, which could otherwise overwrite this one's text.
  stopRoutines(view);
  start(view, view.Load(std::move(page.url), page.parameters[KIVOUiUriParameterKey::TITLE]));
}

Routine UIPlatformPage::Load(std::string url, std::string title) {
  TextTitle->setText(title.empty() ? TextOf("PLATFORM_PAGE_TITLE") : title);
  TextPage->setText(TextOf("PLATFORM_PAGE_LOADING"));
  const std::string language(TextManager::Code(TextManager::Instance().CurrentLanguage()));
  const HttpCall call = App::current().http().send({.url = url, .headers = {{"Accept-Language", language}}});
  while (call.running()) co_await nextFrame();

  const std::string html = call.response().successful() ? call.response().body.substr(0, LongestPage) : "";
  const std::string ownTitle = ExtractText(html, "title"), words = ExtractText(html, "p");
  // A title given by the caller wins over the page's own.
  if (title.empty() && !ownTitle.empty()) TextTitle->setText(ownTitle);
  // A page without any paragraph text counts as failed too.
  TextPage->setText(words.empty() ? TextOf("PLATFORM_PAGE_FAILED") : words);
}

}  // namespace talvora

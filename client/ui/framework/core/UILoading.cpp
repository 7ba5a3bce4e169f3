/*
 * Shows a loading screen with a tip, a picture and a progress display fed by callbacks. Init
 * clears the previous state, so it must come before AddDelegate, and the sources should be in
 * place when OnShown decides whether to start UpdateProgress. That routine polls the sources and
 * stores the result in progress_, which RaiseTimeoutIfStuck watches to report a load that no
 * longer advances.
 */
#include "client/ui/framework/core/UILoading.hpp"

#include <algorithm>
#include <utility>

#include "client/foundation/assets/AssetManager.hpp"
#include "client/foundation/assets/LoadingImageManager.hpp"
#include "client/masterdata/tables/ScreenTables.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/ui/framework/core/FeatureScreens.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

constexpr float UpdateSeconds = 0.1f;

void SetActive(const Ref<Object>& object, bool active) {
  if (object) object->setActive(active);
}

}  // namespace

void UILoading::onCreated() {
  for (const Ref<Image>& image : {ImageProgressBar, ImageProgressCircle}) {
    if (image) image->setFillAmount(0);
  }
  SetProgressType(ProgressType::Bar);
}

void UILoading::OnShown() {
  ShowBgImage();
  // Without sources or an expected number of them, progress is not polled and the display stays as
  // it is.
  if (!counts_.empty() || !shares_.empty() || DelegateCount > 0) start(*this, UpdateProgress());
  start(*this, RaiseTimeoutIfStuck());
  HideNewsfeedContents();
}

void UILoading::Init(std::int32_t tipIndex, std::int32_t delegateCount, bool showValue) {
  DelegateCount = delegateCount;
  showValue_ = showValue;
  counts_.clear();
  shares_.clear();
  SetProgresText("");
  tipIndex_ = tipIndex;
  progress_ = 0;
  ShowTip();
}

void UILoading::ShowTip() {
  const auto tip = tipIndex_ == 0 ? nullptr : ScreenRows().GetRollingTip(tipIndex_);
  const std::string text = tip ? tip->Text() : "";
  const std::size_t end = text.find('\n');
  // Takes the text between the first and second line breaks: "A\nB\nC" gives "B", and further
  // lines are dropped. Without a second break the length is huge, and substr stops at the end of
  // the text.
  const std::string second = end == std::string::npos ? "" : text.substr(end + 1, text.find('\n', end + 1) - end - 1);
  const auto show = [](const Ref<Text>& line, const std::string& words) {
    if (!line) return;
    line->setText(words);
    line->object().setActive(!words.empty());
  };
  show(RollingTipText_01, text.substr(0, end));
  show(RollingTipText_02, second);
}

void UILoading::AddDelegate(DelegateGetCount getTotal, DelegateGetCount getCurrent) {
  if (getTotal && getCurrent) counts_.emplace_back(std::move(getTotal), std::move(getCurrent));
}

void UILoading::AddDelegate(DelegateGetProgress getProgress) {
  if (getProgress) shares_.push_back(std::move(getProgress));
}

float UILoading::ComputeProgress() const {
  float sum = 0;
  for (const auto& [getTotal, getCurrent] : counts_) {
    const std::int32_t total = getTotal();
    // A source with a total of 0 adds nothing, which avoids a division by zero, but it still
    // counts in the divisor.
    if (total >= 1) sum += static_cast<float>(getCurrent()) / static_cast<float>(total);
  }
  for (const DelegateGetProgress& getProgress : shares_) sum += getProgress();
  const std::size_t sources = counts_.size() + shares_.size();
  // The expected number takes precedence, so sources that are added late do not make the bar start
  // too high. With DelegateCount 4 and two sources at 1 and 0.5, the result is 1.5 / 4 = 0.375.
  const float divisor = DelegateCount >= 1 ? static_cast<float>(DelegateCount) : static_cast<float>(sources);
  return divisor > 0 ? sum / divisor : 0;
}

Routine UILoading::UpdateProgress() {
  while (progress_ < 1) {
    // Never goes back, even if a source's total grows while loading.
    progress_ = std::max(progress_, ComputeProgress());
    SetProgress(progress_);
    co_await forSeconds(UpdateSeconds);
  }
  // Releases the callbacks and hides the text, but keeps the tip. Init also sets progress_ to 0,
  // so it must be set to 1 again afterwards.
  Init(tipIndex_, 0, false);
  progress_ = 1;
}

Routine UILoading::RaiseTimeoutIfStuck() {
  constexpr double LongestStandstill = 120;  // seconds; a request without a response shows an error after 30
  // A reference, so the loop below sees the clock advance.
  const double& now = world().time().patience;
  double since = now;
  for (float seen = progress_; now - since < LongestStandstill; co_await forSeconds(1)) {
    const bool isPlayerAsked = UIManager::Instance().IsUiActive("UINetworkError");
    // Any change of progress restarts the wait, and so does an open network error, because the
    // player needs time to answer. If progress last changed at 40 seconds, the error comes at
    // about 160.
    if (std::exchange(seen, progress_) != progress_ || isPlayerAsked) since = now;
  }
  NetworkManager& network = NetworkManager::Instance();
  if (!network.DisableNetworkTimeout) network.OnError(Error::RequestTimeOut, 0);
}

void UILoading::SetProgressType(ProgressType type) {
  SetActive(ProgressBar, type == ProgressType::Bar);
  SetActive(ProgressCircle, type == ProgressType::Circle);
}

void UILoading::SetProgress(float percent) {
  for (const Ref<Image>& image : {ImageProgressBar, ImageProgressCircle}) {
    if (image) image->setFillAmount(std::clamp(percent, 0.0f, 1.0f));
  }
  // The text shows the AssetManager's own progress, which can differ from the bar's percent.
  if (showValue_) SetProgresText(formatText("{0,6:P2}", AssetManager::Instance().progress()));
}

void UILoading::SetProgresText(std::string_view text) {
  for (const Ref<Text>& label : {TextProgressBar, TextProgressCircle}) {
    if (!label) continue;
    label->object().setActive(!text.empty());
    if (!text.empty()) label->setText(text);
  }
}

void UILoading::ShowBgImage() {
  const LoadingImageManager* pictures = world().findFirst<LoadingImageManager>();
  const TexturePtr picture = pictures ? pictures->GetTexture() : nullptr;
  if (ImageDownloaded && picture) ImageDownloaded->setSprite(Sprite(picture));
  if (ImageDownloaded) ImageDownloaded->object().setActive(picture != nullptr);
  // The built-in background fills in if there is no downloaded picture or no image to show it in.
  if (ImageBg) ImageBg->object().setActive(!picture || !ImageDownloaded);
}

void UILoading::HideBgImage() {
  for (const Ref<Image>& image : {ImageBg, ImageDownloaded}) {
    if (image) image->object().setActive(false);
  }
}

}  // namespace talvora

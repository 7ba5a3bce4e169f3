#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A kind of bird or piggy in one of UICartPrepare's lists.
class UICartPrepareElement : public ScreenPart {
 public:
  Action<const UICartPrepareElement&> OnTap;

  // `away` is the number on other carts or at work, which is shown beside `count`.
  void InitAsBird(std::int32_t id, std::int64_t count, std::int64_t away);
  void InitAsPiggy(std::int32_t id, std::int64_t count, std::int64_t away);
  std::int32_t GetId() const { return id_; }
  Vec3 IconPosition() const { return Icon->object().position(); }

  void onCreated() override { colorIcon_ = Icon->colour(), colorCount_ = TextCount->colour(); }

 private:
  void Show(const std::string& sprite, const std::string& name, std::int64_t count, std::int64_t away,
            bool isLocked);
  void OnClick() { OnTap(*this); }

  Ref<Button> Frame;
  Ref<Image> Icon;
  Ref<Text> TextCount, TextName;
  Colour colorIcon_, colorCount_;
  std::int32_t id_ = 0;

  DESCRIBE(FIELDS(Frame, Icon, TextCount), OPTIONAL_FIELDS(TextName), OPERATIONS(OnClick))
};

}  // namespace talvora

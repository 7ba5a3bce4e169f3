#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/World.hpp"

namespace talvora {

class DragHandler;
class DropHandler;

// Gives an object a name and a status that event scripts can read. The UIControlRow with the same name defines when the
// object is shown and when its button is blocked.
class EventActionTarget : public Component {
 public:
  enum ObjectStatus : std::int32_t {
    Enabled = 1,
    Clicked = 2,         // for 0.2 s after a click
    ClickOccurred = 16,  // since the last Reset
    InAnimation = 256,
    UnderConstruction = 512,
    Disabled = 1024,
  };

  std::string Name;
  std::int32_t Status = 0;

  void Set(std::int32_t status) { Status |= status; }
  void Reset(std::int32_t status) { Status &= ~status; }
  void Reset() { Status = 0; }
  bool IsSet(std::int32_t status) const { return (Status & status) == status; }

  // `callback` is called once, on the next click.
  void SetClickCallback(Action<> callback) { callback_ = std::move(callback); }
  void OnClick();

  // Check the object's rule in the UIControl table. Return false if there is none.
  bool ShouldShow() const;
  bool ShouldHide() const;
  bool ShouldBlock() const;
  bool ShouldUnblock() const;

  // Return the handler of the object or of its nearest parent that has one, or null. The object that receives a drag
  // also receives its end.
  static DragHandler* findDragHandler(const Object& from);
  static DragHandler* findEndDragHandler(const Object& from) { return findDragHandler(from); }
  static DropHandler* findDropHandler(const Object& from);

  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override { Status = 0; }
  void onUpdate() override;
  static void Describe(TypeInfo<EventActionTarget>& type);

 private:
  Action<> callback_;
  double lastClick_ = 0;
};

}  // namespace talvora

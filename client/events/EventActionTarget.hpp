#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/World.hpp"

namespace talvora {

class DragHandler;
class DropHandler;

// Gives an object a name and a status that event scripts can read. Its conditions say whether the object should be
// shown or blocked at the player's level, as its UIControlRow defines.
class EventActionTarget : public Component {
 public:
  enum ObjectStatus : std::int32_t {
    Enabled = 1,
    Clicked = 2,         // for 0.2 s after a click
    ClickOccurred = 16,  // until reset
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

  // Called once, at the next click.
  void SetClickCallback(Action<> callback) { callback_ = std::move(callback); }
  void OnClick();

  // Check the UIControlRow with this name. All return false if there is none.
  bool ShouldShow() const;
  bool ShouldHide() const;
  bool ShouldBlock() const;
  bool ShouldUnblock() const;

  // Return the handler of the object or its nearest parent, or null. The object that accepts a drag also receives its
  // end.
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

#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/World.hpp"

namespace talvora {

class DragHandler;
class DropHandler;

// Names an object for event scripts, tells them what happens to it, and follows the table that opens up buttons and
// screens with the player's level.
class EventActionTarget : public Component {
 public:
  enum ObjectStatus : std::int32_t {
    Enabled = 1,
    Clicked = 2,         // for 0.2 s after a click
    ClickOccurred = 16,  // until somebody resets it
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

  // Runs once, at the next click.
  void SetClickCallback(Action<> callback) { callback_ = std::move(callback); }
  void OnClick();

  // What the table says of the element now; all false for a name without a row.
  bool ShouldShow() const;
  bool ShouldHide() const;
  bool ShouldBlock() const;
  bool ShouldUnblock() const;

  // The nearest from that object upwards; null for none. Who takes a drag takes its end too.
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

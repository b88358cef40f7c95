#pragma once

#include <string>

#include "engine/objects/Map.h"
#include "ui/views/ViewEvent.h"

namespace RUDevuz {

// The flags of a view, for the code that drives it.
class UTViewState {
 public:
  std::string id;
  engine::Map<ViewEvent, bool>
      states;  // the first three flags, each under the event that sets it and its opposite

  UTViewState(std::string id, bool opened, bool enabled, bool selected);

  bool Opened() const { return opened_; }
  void SetOpened(bool opened);
  bool Enabled() const { return active_; }
  void SetEnabled(bool enabled);
  bool Selected() const { return selected_; }
  void SetSelected(bool selected);

  bool Hovered() const { return hovered_; }
  void SetHovered(bool hovered) { hovered_ = hovered; }
  bool Pressed() const { return pressed_; }
  void SetPressed(bool pressed) { pressed_ = pressed; }
  bool Holded() const { return holded_; }
  void SetHolded(bool holded) { holded_ = holded; }
  bool Dying() const { return dying_; }
  void SetDying(bool dying) { dying_ = dying; }

 private:
  void Mirror(ViewEvent on, ViewEvent off, bool value);

  bool selected_;
  bool active_;
  bool opened_;
  bool hovered_ = false;
  bool pressed_ = false;
  bool holded_ = false;
  bool dying_ = false;
};

}  // namespace RUDevuz

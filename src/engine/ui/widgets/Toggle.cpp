/*
 * Holds an on/off value, shows it with a mark and keeps the rule of its group. Clicks and code
 * both go through SetValue(), which calls itself on the other toggles when one turns on.
 */
#include "engine/ui/widgets/Toggle.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "engine/ui/canvas/Graphic.h"
#include "engine/ui/widgets/ToggleGroup.h"

namespace engine {

void Toggle::SetValue(bool on) {
  if (value_ == on) return;
  // The group may have come from a field, without SetGroup(), so the toggle makes sure that it is
  // listed.
  Join();
  if (!on && group_ && !group_->allowsNone && IsOnlyOne()) return;
  // Must be stored before the others are turned off: each of them asks IsOnlyOne() and would
  // refuse if this one weren't on yet. Their `changed` comes before this one's.
  value_ = on;
  if (mark) mark->SetEnabled(on);
  if (on) TurnOthersOff();
  changed(on);
}

void Toggle::SetGroup(ToggleGroup* group) {
  if (group_ == group) return;
  if (group_) std::erase(group_->toggles_, Link<Toggle>(this));
  group_ = group;
  Join();
  if (value_) TurnOthersOff();
}

void Toggle::Join() {
  if (!group_) return;
  std::vector<Link<Toggle>>& toggles = group_->toggles_;
  // Drops the links to toggles that are gone, then adds this one unless it is listed already.
  std::erase_if(toggles, [](const Link<Toggle>& toggle) { return !toggle; });
  if (std::find(toggles.begin(), toggles.end(), Link<Toggle>(this)) == toggles.end()) toggles.push_back(this);
}

bool Toggle::IsOnlyOne() const {
  // Needs a group. It looks only at the others, not at whether this one is on.
  std::vector<Toggle*> toggles = group_->Toggles();
  return std::none_of(toggles.begin(), toggles.end(),
                      [&](const Toggle* other) { return other != this && other->value_; });
}

void Toggle::TurnOthersOff() {
  if (!group_) return;
  // Goes through a copy, since SetValue() calls Join(), which may alter the group's own list.
  for (Toggle* other : group_->Toggles()) {
    if (other != this) other->SetValue(false);
  }
}

void Toggle::WhenClicked(const Pointer&) {
  if (interactable) SetValue(!value_);
}

void Toggle::WhenCreated() {
  if (mark) mark->SetEnabled(value_);
  Join();
  if (value_) TurnOthersOff();
}

void Toggle::Describe(engine::Type& type) {
  type.Field("value", &Toggle::value_);
  type.Field("mark", &Toggle::mark);
  type.Field("group", &Toggle::group_);
  type.Field("changed", &Toggle::changed);
  type.Method("SetValue", &Toggle::SetValue);
}
ENGINE_TYPE(Toggle)

}  // namespace engine

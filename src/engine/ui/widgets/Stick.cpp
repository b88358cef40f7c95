/*
 * Turns one finger's place into a tilt of at most length 1 and hands it to Input. The finger that
 * presses owns the stick until LetGo(), which puts base and knob back and reports no tilt.
 */
#include "engine/ui/widgets/Stick.h"

#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {

void Stick::WhenPressed(const Pointer& pointer) {
  if (finger_ || !interactable || !base) return;
  finger_ = pointer.finger;
  // Must be read before the base moves, as LetGo() brings it back here.
  home_ = base->AnchoredPosition();
  if (floating) base->SetPosition(Vector3::From(pointer.position));
  WhenDragged(pointer);
}

void Stick::WhenDragged(const Pointer& pointer) {
  if (finger_ != pointer.finger) return;
  // Written so that a radius that is no number also ends the hold before the division.
  if (!interactable || !base || !(radius > 0)) return LetGo();
  Vector2 tilt = base->FromScreen(pointer.position) / radius;
  // With a radius of 120, a finger 180 away gives 1.5, cut to 1.
  if (tilt.Length() > 1) tilt /= tilt.Length();
  if (knob) knob->SetAnchoredPosition(tilt * radius);
  Client::Current().Of<Input>().SetStick(tilt.Length() > deadZone ? tilt : Vector2());
}

void Stick::WhenReleased(const Pointer& pointer) {
  if (finger_ == pointer.finger) LetGo();
}

void Stick::LetGo() {
  // Without a finger `home_` means nothing, so a second call must not move the base.
  if (!std::exchange(finger_, std::nullopt)) return;
  if (base) base->SetAnchoredPosition(home_);
  if (knob) knob->SetAnchoredPosition({});
  Client::Current().Of<Input>().SetStick({});
}

void Stick::Describe(engine::Type& type) {
  type.Field("base", &Stick::base);
  type.Field("knob", &Stick::knob);
  type.Field("radius", &Stick::radius);
  type.Field("deadZone", &Stick::deadZone);
  type.Field("floating", &Stick::floating);
}
ENGINE_TYPE(Stick)

}  // namespace engine

/*
 * Passes two animation events on to the unit that has set itself as the controller, and drops them
 * while there is none. Describe registers both methods by name, so renaming one there breaks the
 * animations that call it.
 */
#include "projects/skelvane/match/EventsReceiver.h"

#include "engine/objects/Type.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"

namespace Morvik {

UnitControllerSkelvane* EventsReceiver::Controller() { return controller_; }

void EventsReceiver::SetController(UnitControllerSkelvane* controller) { controller_ = controller; }

void EventsReceiver::BeginStrike() {
  if (CheckController()) controller_->GoldBeginStrike();
}

void EventsReceiver::DoHit() {
  if (CheckController()) controller_->GoldHit();
}

void EventsReceiver::Describe(engine::Type& type) {
  type.Method("BeginStrike", &EventsReceiver::BeginStrike);
  type.Method("DoHit", &EventsReceiver::DoHit);
}
ENGINE_TYPE(EventsReceiver)

}  // namespace Morvik

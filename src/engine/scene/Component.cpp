/*
 * Ties a component to the scene object that is being made and passes its requests on to the
 * current client. Changes of state go to the client's scenes, routines and repeated calls to its
 * routines. Callbacks finds out once for each class which of the frame and step callbacks it
 * overrides.
 */
#include "engine/scene/Component.h"

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

// The base constructor takes no owner, so derived classes needn't pass one on; it is read from the
// scenes, and a component made on its own raises an error here.
SceneObject* OwnerOfNew() {
  SceneObject* owner = Client::Current().scenes.Making();
  if (!owner) throw std::logic_error("A component is made by its scene object: object->Add<T>()");
  return owner;
}

}  // namespace

Component::Component() : object(OwnerOfNew()), transform(object->transform) {}

Component::~Component() = default;

void Component::SetEnabled(bool enabled) {
  if (enabled_ == enabled) return;
  enabled_ = enabled;
  if (!object->IsTemplate()) Client::Current().scenes.Settle(this);
}

Routine Component::Start(Routine routine, Routine* handle) {
  return Client::Current().routines.Start(this, std::move(routine), handle);
}

void Component::StopAllRoutines() { Client::Current().routines.StopAll(this); }

void Component::CallRepeatedly(std::string_view method, float delay, float period) {
  Client::Current().routines.CallRepeatedly(this, method, delay, period);
}

void Component::FieldsChanged() {
  // The table writes enabled_ directly, past SetEnabled, so the scenes must be told here even if
  // nothing else changed.
  if (!object->IsTemplate()) Client::Current().scenes.Settle(this);
  WhenFieldsChanged();
}

std::string Component::ToString() { return object->name + " (" + ObjectType().Name() + ")"; }

void Component::Describe(engine::Type& type) {
  type.Field("enabled", &Component::enabled_);
  type.Method("SetEnabled", &Component::SetEnabled);
}

// Whether a class overrides a callback is read off its table of virtual functions, so that the thousands of
// components without one cost a frame nothing.
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wpmf-conversions"
int32_t Component::Callbacks() {
  int32_t& callbacks = ObjectType().callbacks;
  // Negative means not yet worked out. The answer is kept in the type, so later instances of the
  // class only read it.
  if (callbacks < 0) {
    using Function = void (*)(Component*);
    static const auto noFrame = reinterpret_cast<Function>(&Component::EachFrame);
    static const auto noStep = reinterpret_cast<Function>(&Component::EachStep);
    callbacks = 0;
    // Binding to this object yields the function it would really run. A class that overrides only
    // EachStep ends with 2, one with both with 3.
    if (reinterpret_cast<Function>(this->*(&Component::EachFrame)) != noFrame) callbacks |= Frame;
    if (reinterpret_cast<Function>(this->*(&Component::EachStep)) != noStep) callbacks |= Step;
  }
  return callbacks;
}
#pragma GCC diagnostic pop

ENGINE_TYPE(Component)

}  // namespace engine

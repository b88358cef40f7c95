/*
 * Passes game time on to the registered objects. The delta is read once before the walk, so all of
 * them get the same value in a frame.
 */
#include "core/routines/UpdateSystem.h"

#include "engine/objects/Type.h"

namespace Morvik {

void UpdateSystem::AddUpdatable(IUpdatable* updatable) {
  if (updatable) updatables_.Add(updatable);
}

void UpdateSystem::RemoveUpdatable(IUpdatable* updatable) { updatables_.Remove(updatable); }

void UpdateSystem::EachFrame() {
  const float delta = engine::Client::Current().clock.Delta();
  updatables_.ForEach([=](IUpdatable* updatable) { updatable->Upd(delta); });
}

ENGINE_TYPE(UpdateSystem)

}  // namespace Morvik

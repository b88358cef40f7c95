#pragma once

#include "core/services/IStatic.h"
#include "engine/objects/Event.h"
#include "engine/scene/Routine.h"

namespace Morvik {

// Runs routines for those who can't or shouldn't run them themselves, one for each key. The key is any
// object, mostly the caller; that it is switched off or destroyed doesn't stop the routine. But a routine
// that is a member of a component ends when that is destroyed: one that has to outlive it is a static
// function that gets values and Refs.
class ICoroutines : public virtual IStatic {
 public:
  virtual void StopStaticCoroutine(engine::Object* key) = 0;
  // Starts it in the next frame; the callback then gets its handle.
  virtual void StartStaticCoroutineQueued(engine::Object* key, Routine routine,
                                          const engine::Event<Routine>& callback) = 0;
  virtual void StopStaticCoroutine(const Routine& routine) = 0;
  // Ends the routine that runs under the key, if any, and starts this one. The handle is also stored before
  // the first part runs; it is none when the service is gone.
  virtual Routine StartStaticCoroutine(engine::Object* key, Routine routine, Routine* handle = nullptr) = 0;
};

}  // namespace Morvik

/*
 * Runs routines under keys and remembers their handles in a map, so that they can be stopped by
 * key later. Immediate and queued starts both end in StartUnder, which stops the key's previous
 * routine first; EachFrame works through the queue in order of arrival. Ended routines stay in the
 * map until a later start finds it full and sweeps them out.
 */
#include "core/routines/Coroutines.h"

#include "engine/objects/Type.h"

namespace Morvik {

void Coroutines::StopStaticCoroutine(engine::Object* key) {
  if (const Routine* routine = routines_.find(key)) routine->Stop();
}

void Coroutines::StopStaticCoroutine(const Routine& routine) { routine.Stop(); }

void Coroutines::StartStaticCoroutineQueued(engine::Object* key, Routine routine,
                                            const engine::Event<Routine>& callback) {
  queue_.push_back({key, key, std::move(routine), callback});
}

Routine Coroutines::StartStaticCoroutine(engine::Object* key, Routine routine, Routine* handle) {
  return StartUnder(key, std::move(routine), handle);
}

Routine Coroutines::StartUnder(const Link<engine::Object>& key, Routine routine, Routine* handle) {
  if (const Routine* running = routines_.find(key)) running->Stop();
  if (routines_.size() >= mostEntries_) ForgetEnded();
  // Known under its key before its first part runs, which may stop it or start another in its place.
  routines_.set(key, routine);
  Routine started = Start(routine, handle);
  // Nothing came of the start, so the entry made above for it goes again.
  if (!started) routines_.erase(key);
  return started;
}

void Coroutines::EachFrame() {
  // Entries that come meanwhile wait for the next frame.
  for (size_t count = queue_.size(); count > 0; count--) {
    Queued next = std::move(queue_.front());
    queue_.pop_front();
    // The callback is called even when nothing was started, and then gets the empty handle.
    next.callback(StartUnder(next.key, next.routine, nullptr));
  }
}

void Coroutines::ForgetEnded() {
  engine::Map<Link<engine::Object>, Routine> running;
  for (auto [key, routine] : routines_) {
    if (routine.IsRunning()) running.set(key, routine);
  }
  routines_ = std::move(running);
  // With 100 still running the next sweep waits for 200 entries, with 10 for 64, so its cost is
  // spread over many starts.
  mostEntries_ = std::max<size_t>(64, routines_.size() * 2);
}

ENGINE_TYPE(Coroutines)

}  // namespace Morvik

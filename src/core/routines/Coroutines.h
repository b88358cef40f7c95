#pragma once

#include <cstddef>
#include <deque>

#include "core/routines/ICoroutines.h"
#include "core/services/StaticBehaviour.h"
#include "engine/objects/Map.h"

namespace Morvik {

class Coroutines : public StaticBehaviour, public virtual ICoroutines {
 public:
  Morvik::StaticType StaticType() override { return StaticType::Coroutines; }

  void StopStaticCoroutine(engine::Object* key) override;
  void StartStaticCoroutineQueued(engine::Object* key, Routine routine,
                                  const engine::Event<Routine>& callback) override;
  void StopStaticCoroutine(const Routine& routine) override;
  Routine StartStaticCoroutine(engine::Object* key, Routine routine, Routine* handle = nullptr) override;

 protected:
  void EachFrame() override;

 private:
  struct Queued {
    Link<engine::Object> key;  // stays itself when its object is gone
    Ref<engine::Object> kept;  // the same: a record lives until its start
    Routine routine;
    engine::Event<Routine> callback;
  };

  Routine StartUnder(const Link<engine::Object>& key, Routine routine, Routine* handle);
  void ForgetEnded();

  engine::Map<Link<engine::Object>, Routine> routines_;  // by key, many of them ended
  size_t mostEntries_ = 64;                              // then those are forgotten
  std::deque<Queued> queue_;
};

}  // namespace Morvik

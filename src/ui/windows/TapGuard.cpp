/*
 * Notes the real time at each enabling and refuses clicks until `time` has passed: enabled at 10.0
 * with 0.7, it takes them from 10.7.
 */
#include "ui/windows/TapGuard.h"

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace Morvik {

void TapGuard::WhenEnabled() { shownAt_ = engine::Client::Current().clock.RealNowExact(); }

bool TapGuard::TakesClicks() const {
  return engine::Client::Current().clock.RealNowExact() >= shownAt_ + time;
}

void TapGuard::Describe(engine::Type& type) { type.Field("time", &TapGuard::time); }
ENGINE_TYPE(TapGuard)

}  // namespace Morvik

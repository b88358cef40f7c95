/*
 * Runs each tween as a coroutine and keeps it in routines_ under its transform. Tween packs its
 * arguments into a Job, starts Scale or Move with it, and starts Track beside it to take the entry
 * out at the end. Stop removes a transform's whole entry and halts what was in it.
 */
#include "media/tweens/TweenAnimation.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "media/tweens/TweenMode.h"
#include "media/tweens/TweenParameter.h"

namespace Morvik {

namespace {

constexpr float tweenStep = 0.02f;

void TraceTween(std::string_view pattern, const std::string& name) {
  engine::Log::Warning(ExtensionMethods::Color(engine::Text::Format(pattern, name), "magenta"));
}

}  // namespace

// A new tween doesn't replace one already running on the transform; both stay listed, and Stop
// ends them together.
void TweenAnimation::Tween(engine::Transform* transform, const engine::Event<>& callback,
                           TweenParameter parameter, const engine::Vector3& start,
                           const engine::Vector3& target, float time, float delay, TweenMode mode,
                           int32_t cycles, bool callbackOnFinish) {
  // Returns before anything is listed, so the callback isn't called either.
  if (!transform || parameter == TweenParameter::Rotation || !object->IsActive()) return;
  Job job{transform,
          transform->object->name,
          callback,
          start,
          target,
          time,
          delay,
          mode == TweenMode::PingPong ? 2 : 1,
          cycles == 0 ? 1 : cycles,
          callbackOnFinish};
  Routine tween = parameter == TweenParameter::Scale ? Scale(job) : Move(job);
  routines_[transform].push_back(tween);
  Start(tween);
  Start(Track(transform, job.name, tween));
}

void TweenAnimation::Stop(engine::Transform* transform) {
  if (!transform) return;
  // The list leaves the map before its routines are stopped, so changes to routines_ meanwhile
  // can't disturb the loop.
  if (auto entry = routines_.extract(transform)) {
    for (const Routine& tween : entry.mapped()) tween.Stop();
  } else if (debug) {
    engine::Log::Info(
        engine::Text::Format("Transform: {0} does not containe any coroutine!", transform->object->name));
  }
}

// A finished tween still counts until Track has taken it out.
int32_t TweenAnimation::LiveCount() const {
  size_t count = 0;
  for (const auto& [transform, tweens] : routines_) count += tweens.size();
  return static_cast<int32_t>(count);
}

Routine TweenAnimation::Scale(Job job) {
  if (debug) TraceTween("Add coroutine to '{0}'", job.name);
  while (job.cycles != 0) {
    // Runs again in every cycle. A delay of zero or less, such as the -1 of TweenBase, skips it.
    for (float left = job.delay; left > 0; left -= tweenStep) co_await RealSeconds(tweenStep);
    engine::Vector3 from = job.start, to = job.target;
    for (int32_t way = 0; way < job.ways; way++) {
      for (float t = 0; t < job.time;) {
        // The last step is cut to land on the full time: 0.05 s gives t = 0.02, 0.04 and 0.05, so
        // the shares are 0.4, 0.8 and exactly 1.
        t = std::min(t + tweenStep, job.time);
        if (!job.transform) break;
        job.transform->SetLocalScale(engine::Maths::Lerp(from, to, t / job.time));
        co_await RealSeconds(tweenStep);
      }
      if (!job.transform) {
        engine::Log::Error(engine::Text::Format("{0} transform is null! ", job.name));
        co_return;
      }
      co_await RealSeconds(tweenStep);
      // The way back sets out from the scale found now, not from the target, so a change made
      // during the pause causes no jump.
      if (job.transform) from = job.transform->LocalScale();
      to = job.start;
    }
    // A negative count is never lowered, so the loop has no end; with callbackOnFinish set it then
    // never calls back.
    if (job.cycles > 0) job.cycles--;
    if (!job.callbackOnFinish || job.cycles == 0) job.callback();
  }
}

Routine TweenAnimation::Move(Job job) {
  while (job.cycles != 0) {
    for (float left = job.delay; left > 0; left -= tweenStep) co_await RealSeconds(tweenStep);
    engine::Vector3 from = job.start, to = job.target;
    for (int32_t way = 0; way < job.ways; way++) {
      for (float t = 0; t < job.time;) {
        t = std::min(t + tweenStep, job.time);
        if (job.transform) {
          job.transform->SetLocalPosition(engine::Maths::Lerp(from, to, t / job.time));
        } else {
          engine::Log::Error(job.name + " is NULL");
        }
        co_await RealSeconds(tweenStep);
      }
      // A lost transform ends the routine before the callback.
      if (!job.transform) co_return;
      // With a time of zero the loop above never runs, and this line alone brings the transform to
      // its end.
      job.transform->SetLocalPosition(to);
      co_await RealSeconds(tweenStep);
      if (job.transform) from = job.transform->LocalPosition();
      to = job.start;
    }
    if (job.cycles > 0) job.cycles--;
    job.callback();
  }
}

Routine TweenAnimation::Track(Link<engine::Transform> transform, std::string name, Routine tween) {
  co_await tween;
  auto entry = routines_.find(transform);
  // Stop may have removed the entry, and a later Tween may have made a new one for the same
  // transform. Only this very routine is erased, so the newer ones stay listed.
  if (entry == routines_.end() || std::erase(entry->second, tween) == 0) co_return;
  if (entry->second.empty()) routines_.erase(entry);
  if (debug) TraceTween("Remove coroutine from '{0}'", name);
}

void TweenAnimation::Describe(engine::Type& type) { type.Field("debug", &TweenAnimation::debug); }
ENGINE_TYPE(TweenAnimation)

}  // namespace Morvik

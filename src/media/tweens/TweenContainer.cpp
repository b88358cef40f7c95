/*
 * Forwards a few operations to the service registered under tweenType. Each call goes through
 * Target, which looks the service up until WhenStarted has run and then keeps the last answer.
 * Operations not overridden here still throw from the base, even if the target supports them.
 */
#include "media/tweens/TweenContainer.h"

#include "engine/objects/Type.h"

namespace Morvik {

void TweenContainer::Tween(engine::Transform* transform, const engine::Event<>& callback,
                           TweenParameter parameter, const engine::Vector3& start,
                           const engine::Vector3& target, float time, float delay, TweenMode mode,
                           int32_t cycles, bool callbackOnFinish) {
  if (!Target()) return callback();
  target_->Tween(transform, callback, parameter, start, target, time, delay, mode, cycles, callbackOnFinish);
}

void TweenContainer::Stop(engine::Transform* transform) {
  if (Target()) target_->Stop(transform);
}

int32_t TweenContainer::CreateSequence(const std::vector<int32_t>& tweens, int32_t loops) {
  // 0 stands for no sequence: TweenEngineAPI takes no number below 1 in Require.
  return Target() ? target_->CreateSequence(tweens, loops) : 0;
}

int32_t TweenContainer::CreateSequenceComplex(const std::vector<int32_t>& tweens, int32_t loops) {
  return Target() ? target_->CreateSequenceComplex(tweens, loops) : 0;
}

void TweenContainer::AppendInterval(int32_t sequence, float time) {
  if (Target()) target_->AppendInterval(sequence, time);
}

void TweenContainer::WhenStarted() {
  // One last lookup before the answer is fixed.
  Target();
  settled_ = true;
}

// Also asked before the start: what stands in the same scene begins to tween when it is switched on.
ITweenAnimation* TweenContainer::Target() {
  // The type check keeps the container from finding itself, which would make each forwarded call
  // recurse without end.
  if (!settled_ && tweenType != StaticType()) target_ = As<ITweenAnimation>(StaticContainer::Get(tweenType));
  return target_;
}

void TweenContainer::Describe(engine::Type& type) { type.Field("tweenType", &TweenContainer::tweenType); }
ENGINE_TYPE(TweenContainer)

}  // namespace Morvik

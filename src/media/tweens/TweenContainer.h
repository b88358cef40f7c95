#pragma once

#include "media/tweens/TweenAnimationBase.h"

namespace Morvik {

// Hands simple tweens and sequences on to another tween service. Without one a tween calls back at once, so
// that a button always acts.
class TweenContainer : public TweenAnimationBase {
 public:
  // TweenEngine knows no ping-pong: a pressed button would never return to its size.
  Morvik::StaticType tweenType = StaticType::TweenAnimation;

  Morvik::StaticType StaticType() override { return StaticType::TweenContainer; }

  void Tween(engine::Transform* transform, const engine::Event<>& callback, TweenParameter parameter,
             const engine::Vector3& start, const engine::Vector3& target, float time, float delay,
             TweenMode mode, int32_t cycles, bool callbackOnFinish) override;
  void Stop(engine::Transform* transform) override;
  using TweenAnimationBase::CreateSequence;
  int32_t CreateSequence(const std::vector<int32_t>& tweens, int32_t loops) override;
  int32_t CreateSequenceComplex(const std::vector<int32_t>& tweens, int32_t loops) override;
  void AppendInterval(int32_t sequence, float time) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  ITweenAnimation* Target();

  Link<ITweenAnimation> target_;
  bool settled_ = false;  // services that register after its start are not seen
};

}  // namespace Morvik

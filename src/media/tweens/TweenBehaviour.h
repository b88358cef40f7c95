#pragma once

#include <array>

#include "core/services/BehaviourBase.h"
#include "engine/objects/Event.h"

namespace Morvik {

class TweenBase;
class TweenColor;
class TweenPosition;
class TweenScale;

// Plays authored tweens while it is switched on.
class TweenBehaviour : public BehaviourBase {
 public:
  Ref<TweenScale> tweenScale;
  Ref<TweenPosition> tweenPosition;
  Ref<TweenColor> tweenColor;
  bool tweenOnStart = true;    // each time it is switched on
  engine::Event<> OnEndTween;  // whenever one of the parts calls back

  void Tween();

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  std::array<TweenBase*, 3> Parts() const;
  void StartPart(TweenBase* part, const char* failure);
  void End() { OnEndTween(); }
};

}  // namespace Morvik

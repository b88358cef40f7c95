#pragma once

#include "engine/objects/Event.h"
#include "media/tweens/TweenMode.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

// One of the authored parts of a TweenBehaviour.
class TweenBase : public engine::Object {
 public:
  bool use = false;
  float time = 0.05f;
  float delay = -1;  // none
  int32_t cycles = 1;
  TweenMode mode = TweenMode::PingPong;
  Ref<engine::Transform> transform;
  engine::Event<> OnEndTween;  // after each cycle

  // Answers whether it has started.
  virtual bool Start() = 0;
  // Ends all tweens of the transform.
  virtual void Stop();

  static void Describe(engine::Type& type);

 protected:
  void End() { OnEndTween(); }
};

}  // namespace Morvik

/*
 * Gives every operation of ITweenAnimation a body, so that a concrete service overrides only what
 * it can do. The two simple operations, Tween and Stop, have empty bodies; the others end in
 * Refuse, which throws with the operation's name. A service may therefore be asked for anything,
 * but a caller that needs numbered tweens has to know that the service in use supports them.
 */
#pragma once

#include "core/services/StaticBehaviour.h"
#include "media/tweens/ITweenAnimation.h"

namespace Morvik {

// Base of the tween services. What a service doesn't override raises std::logic_error; only the simple tween
// and its stop do nothing.
class TweenAnimationBase : public StaticBehaviour, public virtual ITweenAnimation {
 public:
  // The return type carries its namespace because this method hides the enum of the same name
  // inside the class. In the body the plain name works, since lookup before `::` passes over
  // functions. A service that registers under another type overrides this, as TweenContainer does.
  Morvik::StaticType StaticType() override { return StaticType::TweenAnimation; }

  // The callback isn't called, so nobody should wait for it here. TweenContainer differs: without
  // a target it calls back at once.
  void Tween(engine::Transform*, const engine::Event<>&, TweenParameter, const engine::Vector3&,
             const engine::Vector3&, float, float, TweenMode, int32_t, bool) override {}
  void Stop(engine::Transform*) override {}
  // No return statement is needed in these bodies, because Refuse is marked as never returning.
  // Overriding a single To hides the other overloads in the subclass, so a service should override
  // them all or add a using declaration.
  int32_t To(engine::Object*, std::function<double()>, std::function<void(double)>, double, float) override {
    Refuse("To");
  }
  int32_t To(engine::Object*, std::function<float()>, std::function<void(float)>, float, float) override {
    Refuse("To");
  }
  int32_t To(engine::Object*, std::function<std::string()>, std::function<void(const std::string&)>,
             const std::string&, float) override {
    Refuse("To");
  }
  int32_t To(engine::Object*, std::function<engine::Vector2()>, std::function<void(const engine::Vector2&)>,
             const engine::Vector2&, float) override {
    Refuse("To");
  }
  int32_t To(engine::Object*, std::function<engine::Vector3()>, std::function<void(const engine::Vector3&)>,
             const engine::Vector3&, float) override {
    Refuse("To");
  }
  int32_t To(engine::Object*, std::function<engine::Vector4()>, std::function<void(const engine::Vector4&)>,
             const engine::Vector4&, float) override {
    Refuse("To");
  }
  // The end has the same type as in the Vector3 overload; only the getter and the setter tell the
  // two apart.
  int32_t To(engine::Object*, std::function<engine::Quaternion()>,
             std::function<void(const engine::Quaternion&)>, const engine::Vector3&, float) override {
    Refuse("To");
  }
  int32_t To(engine::Object*, std::function<engine::Rect()>, std::function<void(const engine::Rect&)>,
             const engine::Rect&, float) override {
    Refuse("To");
  }
  int32_t To(engine::Object*, std::function<engine::Padding()>, std::function<void(const engine::Padding&)>,
             const engine::Padding&, float) override {
    Refuse("To");
  }
  // Differs from the uint32_t overload only in signedness, so the end passed should have exactly
  // the type of the value.
  int32_t To(engine::Object*, std::function<int32_t()>, std::function<void(int32_t)>, int32_t,
             float) override {
    Refuse("To");
  }
  int32_t To(engine::Object*, std::function<engine::Color()>, std::function<void(const engine::Color&)>,
             const engine::Color&, float) override {
    Refuse("To");
  }
  int32_t To(engine::Object*, std::function<uint32_t()>, std::function<void(uint32_t)>, uint32_t,
             float) override {
    Refuse("To");
  }
  // The moves, scales and rotations are refused one by one: overriding AnimLocalMove doesn't make
  // AnimLocalMoveX work.
  int32_t AnimLocalMove(engine::Transform*, const engine::Vector3&, float, bool) override {
    Refuse("AnimLocalMove");
  }
  int32_t AnimLocalMoveX(engine::Transform*, float, float, bool) override { Refuse("AnimLocalMoveX"); }
  int32_t AnimLocalMoveY(engine::Transform*, float, float, bool) override { Refuse("AnimLocalMoveY"); }
  int32_t AnimLocalMoveZ(engine::Transform*, float, float, bool) override { Refuse("AnimLocalMoveZ"); }
  int32_t AnimScale(engine::Transform*, const engine::Vector3&, float) override { Refuse("AnimScale"); }
  int32_t AnimScaleX(engine::Transform*, float, float) override { Refuse("AnimScaleX"); }
  int32_t AnimScaleY(engine::Transform*, float, float) override { Refuse("AnimScaleY"); }
  int32_t AnimScaleZ(engine::Transform*, float, float) override { Refuse("AnimScaleZ"); }
  int32_t AnimRotate(engine::Transform*, const engine::Vector3&, float, RotateMode) override {
    Refuse("AnimRotate");
  }
  int32_t AnimLocalRotate(engine::Transform*, const engine::Vector3&, float, RotateMode) override {
    Refuse("AnimLocalRotate");
  }
  // Shares its name with the overload below, so a subclass that overrides just one must bring the
  // other back with a using declaration, as TweenContainer does.
  int32_t CreateSequence() override { Refuse("CreateSequence"); }
  int32_t CreateSequence(const std::vector<int32_t>&, int32_t) override { Refuse("CreateSequence"); }
  int32_t CreateSequenceComplex(const std::vector<int32_t>&, int32_t) override {
    Refuse("CreateSequenceComplex");
  }
  // Throws instead of answering 0, which TweenEngineAPI gives for a tween that has ended.
  float GetDuration(int32_t) override { Refuse("GetDuration"); }
  float GetTimeScale(int32_t) override { Refuse("GetTimeScale"); }
  void AppendInterval(int32_t, float) override { Refuse("AppendInterval"); }
  void Append(int32_t, int32_t) override { Refuse("Append"); }
  // The setters throw too, although the interface ignores numbers without a tween: here it is the
  // operation that is lacking, whatever the number.
  void SetRelative(int32_t, bool) override { Refuse("SetRelative"); }
  void SetTarget(int32_t, engine::Object*) override { Refuse("SetTarget"); }
  void SetEase(int32_t, Ease) override { Refuse("SetEase"); }
  void SetDelay(int32_t, float) override { Refuse("SetDelay"); }
  void SetLoops(int32_t, int32_t, LoopType) override { Refuse("SetLoops"); }
  void OnComplete(int32_t, const engine::Event<>&) override { Refuse("OnComplete"); }
  void OnStart(int32_t, const engine::Event<>&) override { Refuse("OnStart"); }
  void SetTimeScale(int32_t, float) override { Refuse("SetTimeScale"); }
  void Complete(int32_t) override { Refuse("Complete"); }
  void Kill(int32_t) override { Refuse("Kill"); }
  void GlobalTimeScale(float) override { Refuse("GlobalTimeScale"); }
  void GoTo(int32_t, float) override { Refuse("GoTo"); }
  void Restart(int32_t) override { Refuse("Restart"); }

 private:
  // Must never come to return: the methods above that have a result rely on it, and reaching their
  // end would be undefined behaviour.
  [[noreturn]] void Refuse(const char* operation);
};

}  // namespace Morvik

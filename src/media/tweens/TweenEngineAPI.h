/*
 * Declares a tween interface that hands out plain int32_t numbers and keeps the engine's tween
 * objects behind them. Tweens and sequences draw on one series of numbers, so the same setters
 * serve both and a sequence can be given as a part of another. The `To` family drives any value
 * through a getter and a setter, while the `Anim` family takes a transform directly. The private
 * members turn a number back into its tween and decide who keeps that tween alive.
 */
#pragma once

#include <unordered_map>

#include "media/tweens/TweenAnimationBase.h"

namespace Morvik {

// The whole tween contract, on the engine's tweens. Numbers count up from 1 and are never used again; one
// whose tween is over stays valid and does nothing. Putting a number that was never handed out into a
// sequence raises std::out_of_range.
class TweenEngineAPI : public TweenAnimationBase {
 public:
  // The return type needs `Morvik::` because inside the class the method's own name hides the
  // enum. In the body, lookup before `::` skips functions, so the short form works there.
  Morvik::StaticType StaticType() override { return StaticType::TweenEngine; }

  // Position and scale only, and once from start to target whatever the mode and the cycles.
  void Tween(engine::Transform* transform, const engine::Event<>& callback, TweenParameter parameter,
             const engine::Vector3& start, const engine::Vector3& target, float time, float delay,
             TweenMode mode, int32_t cycles, bool callbackOnFinish) override;
  // With lambdas for getter and setter, the type of `end` picks the overload, since one
  // std::function converts from a lambda as readily as another. So 1.0 selects double, 1.0f float,
  // 1 int32_t and 1u uint32_t.
  int32_t To(engine::Object* owner, std::function<double()> getter, std::function<void(double)> setter,
             double end, float duration) override;
  int32_t To(engine::Object* owner, std::function<float()> getter, std::function<void(float)> setter,
             float end, float duration) override;
  int32_t To(engine::Object* owner, std::function<std::string()> getter,
             std::function<void(const std::string&)> setter, const std::string& end, float duration) override;
  int32_t To(engine::Object* owner, std::function<engine::Vector2()> getter,
             std::function<void(const engine::Vector2&)> setter, const engine::Vector2& end,
             float duration) override;
  int32_t To(engine::Object* owner, std::function<engine::Vector3()> getter,
             std::function<void(const engine::Vector3&)> setter, const engine::Vector3& end,
             float duration) override;
  int32_t To(engine::Object* owner, std::function<engine::Vector4()> getter,
             std::function<void(const engine::Vector4&)> setter, const engine::Vector4& end,
             float duration) override;
  // The end is given as three components, although the value that is read and written is a
  // quaternion.
  int32_t To(engine::Object* owner, std::function<engine::Quaternion()> getter,
             std::function<void(const engine::Quaternion&)> setter, const engine::Vector3& end,
             float duration) override;
  int32_t To(engine::Object* owner, std::function<engine::Rect()> getter,
             std::function<void(const engine::Rect&)> setter, const engine::Rect& end,
             float duration) override;
  int32_t To(engine::Object* owner, std::function<engine::Padding()> getter,
             std::function<void(const engine::Padding&)> setter, const engine::Padding& end,
             float duration) override;
  int32_t To(engine::Object* owner, std::function<int32_t()> getter, std::function<void(int32_t)> setter,
             int32_t end, float duration) override;
  int32_t To(engine::Object* owner, std::function<engine::Color()> getter,
             std::function<void(const engine::Color&)> setter, const engine::Color& end,
             float duration) override;
  int32_t To(engine::Object* owner, std::function<uint32_t()> getter, std::function<void(uint32_t)> setter,
             uint32_t end, float duration) override;
  int32_t AnimLocalMove(engine::Transform* transform, const engine::Vector3& end, float duration,
                        bool snapping) override;
  int32_t AnimLocalMoveX(engine::Transform* transform, float end, float duration, bool snapping) override;
  int32_t AnimLocalMoveY(engine::Transform* transform, float end, float duration, bool snapping) override;
  int32_t AnimLocalMoveZ(engine::Transform* transform, float end, float duration, bool snapping) override;
  int32_t AnimScale(engine::Transform* transform, const engine::Vector3& end, float duration) override;
  int32_t AnimScaleX(engine::Transform* transform, float end, float duration) override;
  int32_t AnimScaleY(engine::Transform* transform, float end, float duration) override;
  int32_t AnimScaleZ(engine::Transform* transform, float end, float duration) override;
  int32_t AnimRotate(engine::Transform* transform, const engine::Vector3& end, float duration,
                     RotateMode mode) override;
  int32_t AnimLocalRotate(engine::Transform* transform, const engine::Vector3& end, float duration,
                          RotateMode mode) override;
  int32_t CreateSequence() override;
  // Takes the same arguments as CreateSequenceComplex, so swapping one for the other compiles
  // without a warning.
  int32_t CreateSequence(const std::vector<int32_t>& tweens, int32_t loops) override;
  int32_t CreateSequenceComplex(const std::vector<int32_t>& tweens, int32_t loops) override;
  float GetDuration(int32_t id) override;
  float GetTimeScale(int32_t id) override;
  void AppendInterval(int32_t sequence, float time) override;
  // Both arguments are int32_t, so the compiler can't tell them apart: the sequence comes first,
  // the part second.
  void Append(int32_t sequence, int32_t id) override;
  void SetRelative(int32_t id, bool relative) override;
  void SetTarget(int32_t id, engine::Object* target) override;
  void SetEase(int32_t id, Ease ease) override;
  void SetDelay(int32_t id, float delay) override;
  void SetLoops(int32_t id, int32_t loops, LoopType type) override;
  void OnComplete(int32_t id, const engine::Event<>& callback) override;
  void OnStart(int32_t id, const engine::Event<>& callback) override;
  void SetTimeScale(int32_t id, float scale) override;
  void Complete(int32_t id) override;
  void Kill(int32_t id) override;
  void GlobalTimeScale(float scale) override;
  void GoTo(int32_t id, float position) override;
  void Restart(int32_t id) override;

  // How many of its tweens and sequences are not over yet.
  int32_t LiveCount();

 private:
  int32_t Enter(engine::Tween* tween);
  void ForgetEnded();
  // A number outlives its tween, so callers have to expect null here and do nothing then.
  engine::Tween* Find(int32_t id);
  // For numbers that must have been handed out.
  engine::Tween* Require(int32_t id);
  // `add` is the Sequence method that takes in each part, which lets creators that differ only in
  // how parts are joined share one body.
  int32_t Combine(const std::vector<int32_t>& tweens, int32_t loops,
                  void (engine::Sequence::*add)(engine::Tween*));

  // Starts at 0 while the first number handed out is 1, so 0 never names a tween.
  int32_t count_ = 0;
  // The engine holds a tween while it plays, and a sequence holds its parts.
  std::unordered_map<int32_t, Link<engine::Tween>> tweens_;
  // These are Refs because a halted tween isn't playing, so the engine no longer holds it. Without
  // this entry it could vanish before Restart or another call sets it going again.
  std::unordered_map<int32_t, Ref<engine::Tween>> halted_;  // by GoTo, until they go on
  size_t mostEntries_ = 64;
};

}  // namespace Morvik

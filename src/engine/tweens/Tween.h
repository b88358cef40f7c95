#pragma once

#include <cstdint>
#include <vector>

#include "engine/objects/Enum.h"
#include "engine/objects/Event.h"
#include "engine/objects/Ref.h"
#include "engine/tweens/Ease.h"

namespace engine {

// What a further round begins with: the start value, the way back, or the end value of the last round.
ENGINE_ENUM(LoopType, int32_t, Restart = 0, Yoyo = 1, Incremental = 2)

// A change over time, made by Tweens. It plays by itself from the next frame's tween step on, unless it is
// put into a sequence. The settings are made in the same call as the tween. All times are in seconds.
class Tween : public Object {
 public:
  engine::Ease ease = Ease::Linear;
  float delay = 0;    // once, before the first round
  int32_t loops = 1;  // negative: without end
  engine::LoopType loopType = LoopType::Restart;
  bool relative = false;  // the end value counts from the start value
  float timeScale = 1;
  Event<> started;    // after the delay
  Event<> completed;  // after the last round

  // It ends silently when this is a scene object or component and is gone; a record is kept alive.
  void SetTarget(Object* target) { target_ = target; }

  // All rounds, without the delay; infinite without end.
  float Duration() const;
  bool IsPlaying() const { return playing_; }
  // Neither killed nor left without its owner.
  bool CanPlay() const { return !killed_ && IsAlive(); }

  // From the beginning, with the delay.
  void Restart();
  // Shows how things stand this long after the delay, and stops there.
  void GoTo(float time);
  // To its end, with all callbacks inside the call. A tween without end goes on.
  void Complete();
  // Leaves things as they stand. It never plays again.
  void Kill();

 protected:
  explicit Tween(Object* owner = nullptr) : owner_(owner) {}

  virtual double RoundLength() const = 0;
  // Reads the start value, once, when it starts for the first time.
  virtual void Capture() = 0;
  // Shows a state: `done` is 0 at the start value and 1 at the end value.
  virtual void Show(double done, int32_t round) = 0;
  virtual void BeginRound() {}
  virtual bool IsAlive() const;

 private:
  friend class Sequence;
  friend class Tweens;

  // With its delay, as it counts in a sequence.
  double WholeLength() const;
  // Asked before each use of the value: it is killed once its owner or target is gone.
  bool GoesOn();
  // A callback has killed it, or put it to another time than this: what was being shown no longer holds.
  bool IsOverruled(double moment) const;
  void Advance(double seconds);
  void Evaluate(double time, bool withCallbacks);
  void ShowRound(double part);
  void Rewind();

  Ref<Object> owner_, target_;
  double time_ = 0;
  int32_t round_ = 0;
  bool playing_ = true;
  bool killed_ = false;
  bool captured_ = false;
  bool begun_ = false;
  bool completed_ = false;
  bool silent_ = false;  // shows a state without any callbacks
};

// Tweens in a row or side by side, played as one.
class Sequence : public Tween {
 public:
  void Append(Tween* tween);
  // Beside all others, from the start on.
  void Join(Tween* tween);
  // A pause.
  void AppendInterval(float seconds);

 protected:
  double RoundLength() const override;
  void Capture() override;
  void Show(double done, int32_t round) override;
  void BeginRound() override;
  bool IsAlive() const override;

 private:
  struct Item {
    Ref<Tween> tween;  // none for a pause
    double seconds;    // of a pause
    bool joined;
    double at;
  };

  void Add(Tween* tween, bool joined);

  std::vector<Item> items_;  // by the time at which they begin, once it plays
  double length_ = -1;       // once it plays
  double shown_ = 0;
  size_t over_ = 0;  // so many items have ended, from the first on
};

}  // namespace engine

#include "engine/tweens/Tween.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/scene/Client.h"
#include "engine/tweens/Tweens.h"

namespace engine {

float Tween::Duration() const {
  if (loops < 0) return std::numeric_limits<float>::infinity();
  return static_cast<float>(RoundLength() * std::max(loops, 1));
}

double Tween::WholeLength() const {
  // One without end would keep the rest of its sequence waiting for ever: there it has one round.
  double rounds = loops < 0 ? 1 : std::max(loops, 1);
  return timeScale > 0 ? (delay + RoundLength() * rounds) / timeScale : 0;
}

bool Tween::IsAlive() const {
  return (owner_.ToCall() || !owner_.IsSet()) && (!target_.IsSet() || target_.ToCall());
}

bool Tween::GoesOn() {
  if (!killed_ && !IsAlive()) Kill();
  return !killed_;
}

bool Tween::IsOverruled(double moment) const { return killed_ || !begun_ || time_ != moment; }

void Tween::Advance(double seconds) {
  time_ += seconds * timeScale;
  Evaluate(time_, true);
}

void Tween::Evaluate(double time, bool withCallbacks) {
  if (!GoesOn()) return;
  silent_ = !withCallbacks;
  // Sums of frames and whole lengths differ by rounding.
  constexpr double tolerance = 1e-6;
  double inside = time - delay;
  if (inside < -tolerance) return;
  if (!captured_) {
    captured_ = true;
    Capture();
  }
  const double moment = time_;
  if (!begun_) {
    begun_ = true;
    if (withCallbacks) started();
    if (IsOverruled(moment)) return;
  }
  double length = RoundLength();
  int32_t last = std::max(loops, 1) - 1;
  bool over = loops >= 0 && inside + tolerance >= length * (last + 1);
  double rounds = length > 0 ? (inside + tolerance) / length : 0;
  int32_t round = over ? last : static_cast<int32_t>(std::min(rounds, 1e9));
  // Of the rounds that one frame passes over, only the last ones are played.
  constexpr int32_t most = 100;
  round_ = std::max(round_, round - most);
  while (round_ < round) {
    ShowRound(1);
    if (IsOverruled(moment)) return;
    round_++;
    BeginRound();
  }
  round_ = round;
  ShowRound(over || length <= 0 ? 1 : std::clamp((inside - round * length) / length, 0., 1.));
  if (!over || completed_ || IsOverruled(moment)) return;
  completed_ = true;
  playing_ = false;
  if (withCallbacks) completed();
}

void Tween::ShowRound(double part) {
  // Any callback may have ended its owner. The tweens in a sequence look after their own.
  if (killed_ || !Tween::IsAlive()) return Kill();
  bool back = loopType == LoopType::Yoyo && round_ % 2 == 1;
  Show(EaseAt(ease, back ? 1 - part : part), loopType == LoopType::Incremental ? round_ : 0);
}

void Tween::Rewind() {
  time_ = 0;
  round_ = 0;
  begun_ = completed_ = false;
}

void Tween::Restart() {
  if (!GoesOn()) return;
  if (captured_) {
    Rewind();
    BeginRound();
    ShowRound(0);
  }
  Rewind();
  if (playing_ || killed_) return;
  playing_ = true;
  Client::Current().Of<Tweens>().Resume(this);
}

void Tween::GoTo(float time) {
  if (killed_) return;
  Rewind();
  BeginRound();
  time_ = double{delay} + std::max(time, 0.f);
  playing_ = false;
  Evaluate(time_, false);
}

void Tween::Complete() {
  if (killed_ || completed_ || loops < 0) return;
  time_ = delay + RoundLength() * std::max(loops, 1);  // a float would fall short of the end
  Evaluate(time_, true);
}

void Tween::Kill() {
  killed_ = true;
  playing_ = false;
}

// Sequences

void Sequence::Add(Tween* tween, bool joined) {
  if (!tween || tween == this) return;
  tween->playing_ = false;  // it follows the sequence now
  items_.push_back({tween, 0, joined, 0});
}

void Sequence::Append(Tween* tween) { Add(tween, false); }

void Sequence::Join(Tween* tween) { Add(tween, true); }

void Sequence::AppendInterval(float seconds) {
  items_.push_back({nullptr, std::max(seconds, 0.f), false, 0});
}

double Sequence::RoundLength() const {
  if (length_ >= 0) return length_;
  double end = 0;
  for (const Item& item : items_) {
    double length = item.tween.IsSet() ? item.tween->WholeLength() : item.seconds;
    end = item.joined ? std::max(end, length) : end + length;
  }
  return end;
}

bool Sequence::IsAlive() const {
  if (!Tween::IsAlive()) return false;
  // It ends when all that it moved is gone. Pauses alone are a delayed action.
  bool hasTweens = false;
  for (size_t i = 0; i < items_.size(); i++) {
    const Tween* tween = items_[(over_ + i) % items_.size()].tween;  // first the one that is played now
    if (!tween) continue;
    if (!tween->killed_ && tween->IsAlive()) return true;
    hasTweens = true;
  }
  return !hasTweens;
}

void Sequence::Capture() {
  double end = 0;
  for (Item& item : items_) {
    double length = item.tween ? item.tween->WholeLength() : item.seconds;
    item.at = item.joined ? 0 : end;
    end = std::max(end, item.at + length);
  }
  length_ = end;
  std::stable_sort(items_.begin(), items_.end(), [](const Item& a, const Item& b) { return a.at < b.at; });
}

void Sequence::BeginRound() {
  if (loopType == LoopType::Yoyo && round_ > 0) return;  // it goes back from where it is
  shown_ = 0;
  over_ = 0;
  // Things stand as before the round, and delays and callbacks come again.
  for (size_t i = items_.size(); i-- > 0;) {
    Tween* tween = items_[i].tween;
    if (!tween) continue;
    tween->Rewind();
    tween->BeginRound();
    if (tween->captured_) tween->ShowRound(0);
  }
}

void Sequence::Show(double done, int32_t) {
  double now = done * RoundLength();
  if (now < shown_) {
    // On the way back: each as it stood at this time, the last one first.
    over_ = 0;
    for (size_t i = items_.size(); i-- > 0;) {
      Tween* tween = items_[i].tween;
      const double at = items_[i].at;
      if (!tween || !tween->captured_ || at >= shown_) continue;
      tween->Rewind();
      tween->ShowRound(0);
      tween->Evaluate((now - at) * tween->timeScale, false);
    }
  } else {
    // One that is only being set back starts nothing.
    if (!begun_) return;
    const double moment = time_;
    for (size_t i = over_; i < items_.size() && items_[i].at <= now + 1e-6; i++) {
      Tween* tween = items_[i].tween;
      if (tween && !tween->completed_) {
        tween->Evaluate((now - items_[i].at) * tween->timeScale, !silent_);
        if (IsOverruled(moment)) return;
      }
      if (i == over_ && (!tween || tween->completed_)) over_++;
    }
  }
  shown_ = now;
}

}  // namespace engine

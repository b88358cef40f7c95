#pragma once

#include <array>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace engine {

struct Field;

// One clip while it is played on one object. Times are in seconds.
class Playback {
 public:
  using Calls = std::vector<const AnimationClip::Call*>;

  // From its beginning; within `blend` the pose that it finds goes over into that of the clip, which may be
  // none.
  void Begin(AnimationClip* clip, Transform* root, float blend);
  // Lists the calls that fall due. Returns how much of the clip was played.
  double Advance(float seconds, double rate, Calls& calls);
  // To a part of its length, without calls.
  void Seek(float part);
  // Writes the pose; one that stands still only once, so that code may move things meanwhile.
  void Show();
  // Something else has written to its fields: the next Show writes them in any case.
  void Forget() { shown_ = -1; }

  AnimationClip* Clip() const { return clip_; }
  // It has been played through, for one that loops at least once.
  bool HasEnded() const { return ended_; }
  // It has ended with its last pose, which is shown: more time changes nothing.
  bool IsAtRest() const { return ended_ && time_ == length_ && shown_ == time_ && paused_ == 0; }
  float Part() const { return length_ > 0 ? static_cast<float>(time_ / length_) : 1; }

 private:
  // A field that the clip moves.
  struct Binding {
    Link<Component> component;
    const Field* field;
    std::array<const Curve*, 4> curves;  // of its numbers, none for those that stay as they are
    bool isWhole;                        // none of them does
    std::array<float, 4> from;           // the numbers from which it is blended
  };

  // Between two rounds, while nobody touches the game.
  bool Pauses(float seconds);
  // Finds what the clip moves, when somebody first sees it.
  void Bind();
  // Those since the last ones until this time in the clip.
  void CollectCalls(double until, Calls& calls);

  Ref<AnimationClip> clip_;
  Transform* root_ = nullptr;
  bool isBound_ = false;
  double length_ = 0;
  double time_ = 0;    // in the clip
  float paused_ = 0;   // for so long at its end
  double called_ = 0;  // up to where calls have been made
  double shown_ = 0;   // the time whose pose is shown; -1: none, or a mixed one
  bool ended_ = false;
  double blended_ = 0, blend_ = 0;
  std::vector<Binding> bindings_;
};

}  // namespace engine

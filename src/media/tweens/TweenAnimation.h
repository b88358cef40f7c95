#pragma once

#include <unordered_map>
#include <vector>

#include "media/tweens/TweenAnimationBase.h"

namespace Morvik {

// Linear tweens of scale and position, in steps of 0.02 s of real time. A slow frame never makes one skip a
// value: it takes longer instead.
class TweenAnimation : public TweenAnimationBase {
 public:
  bool debug = false;

  // 0 cycles are one, fewer are without end. EulerAngles moves the position too, and Rotation does nothing.
  void Tween(engine::Transform* transform, const engine::Event<>& callback, TweenParameter parameter,
             const engine::Vector3& start, const engine::Vector3& target, float time, float delay,
             TweenMode mode, int32_t cycles, bool callbackOnFinish) override;
  void Stop(engine::Transform* transform) override;

  // How many tweens run.
  int32_t LiveCount() const;

  static void Describe(engine::Type& type);

 private:
  struct Job {
    Ref<engine::Transform> transform;
    std::string name;  // of the transform, for when it is gone
    engine::Event<> callback;
    engine::Vector3 start, target;
    float time, delay;
    int32_t ways;  // in a cycle: there, or there and back
    int32_t cycles;
    bool callbackOnFinish;
  };

  Routine Scale(Job job);
  Routine Move(Job job);
  Routine Track(Link<engine::Transform> transform, std::string name, Routine tween);

  std::unordered_map<Link<engine::Transform>, std::vector<Routine>> routines_;
};

}  // namespace Morvik

#pragma once

#include <cstdint>
#include <vector>

#include "engine/drawing/Detail.h"

namespace engine {

// Finds the best detail at which a machine without a graphics card still draws 30 pictures a second.
class DetailGovernor {
 public:
  // What a picture may take; the rest of a thirtieth of a second is for the game and the copy to the window.
  static constexpr double budget = 0.025;

  // For the next picture.
  Detail Current() const { return detail_; }
  // Tells how many seconds a picture of the current detail has taken.
  void Report(double seconds);

 private:
  void Lower(double seconds);
  void Raise();
  bool MayRaise(double seconds) const;

  Detail detail_ = Detail::Shadowed;
  std::vector<double> times_;  // since the last judgement
  int32_t judgements_ = 0;     // at the current detail
  int32_t patience_ = 4;       // how many of them must pass before a higher detail is tried
  double timeAbove_ = 0;       // of a picture at the detail from which it was lowered
  int32_t coarseBan_ = 0;      // judgements for which the coarse detail isn't tried again
  bool wasRaised_ = false;     // to the current detail
};

}  // namespace engine

#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <vector>

#include "engine/drawing/Detail.h"

namespace engine {

// Finds the best detail at which a machine without a graphics card still draws 30 pictures a second. Players
// see when it changes, such as by shadows that vanish. So it holds out while the machine is busy for a
// moment, and a better one comes only after a long calm, when nobody notices. But nobody minds when a coarse
// picture becomes sharp.
class DetailGovernor {
 public:
  // What a picture may take; the rest of a thirtieth of a second is for the game and the copy to the window.
  static constexpr double budget = 0.025;

  // For the next picture.
  Detail Current() const { return detail_; }
  // Tells how many seconds a picture of the current detail has taken, and when, in real seconds.
  void Report(double seconds, double now);
  // The picture shows another place from now on.
  void Cut();
  // Whether the pictures since the last cut haven't been judged yet. The sooner they are, the less it shows.
  bool IsFresh() const { return isFresh_; }
  // Takes a better detail if there has long been time for it. Call it when the change would hardly be
  // noticed.
  void Improve();

 private:
  void Judge(double median, double span);
  void Change(Detail detail);
  void Lower(double seconds, bool isFresh);
  void Raise();
  // Seconds of calm before the next better detail is tried.
  double& Patience() { return patience_[static_cast<size_t>(detail_)]; }

  Detail detail_ = Detail::Filtered;  // a slow machine never shows shadows that vanish at once
  std::vector<double> times_;         // since the last judgement
  double judgedAt_ = 0;
  double age_ = 0;   // seconds since it became the current detail
  double slow_ = 0;  // for so many seconds all judgements have found the current detail too slow
  double calm_ = 0;  // seconds in which there was time for the next one
  std::array<double, 4> patience_ = {30, 30, 30, 30};  // by the detail from which it is raised
  double timeAbove_ = 0;                               // of a picture at the detail from which it was lowered
  double coarseBan_ = 0;  // seconds for which the coarse detail isn't tried again
  bool isNew_ = true;     // no picture has been judged yet
  bool isFresh_ = true;
  bool isTrial_ = false;    // the current detail hasn't been judged yet
  bool wasRaised_ = false;  // to the current detail
};

}  // namespace engine

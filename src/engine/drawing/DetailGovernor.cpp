#include "engine/drawing/DetailGovernor.h"

#include <algorithm>

namespace engine {

namespace {

// The median of so many pictures counts, so that one that waits for a shader or a texture changes nothing.
constexpr size_t picturesPerJudgement = 7;
constexpr int32_t longestPatience = 512;
// The coarse detail is kept only if it takes no more than this part of the time.
constexpr double leastGain = 0.85;
// About how much longer a picture takes at the next detail, from Coarse on.
constexpr double costOfNext[] = {1.3, 1.3, 1.4, 3};

}  // namespace

void DetailGovernor::Report(double seconds) {
  times_.push_back(seconds);
  if (times_.size() < picturesPerJudgement) return;
  std::ranges::sort(times_);
  const double median = times_[times_.size() / 2];
  times_.clear();
  judgements_ = std::min(judgements_ + 1, longestPatience);
  coarseBan_ = std::max(coarseBan_ - 1, 0);
  if (detail_ == Detail::Coarse && judgements_ == 1 && median > timeAbove_ * leastGain) {
    // Enlarging takes time too, and where triangles are the load it only blurs the picture.
    coarseBan_ = 64;
    Raise();
    wasRaised_ = false;
  } else if (median > budget) {
    Lower(median);
  } else if (MayRaise(median)) {
    Raise();
  }
}

void DetailGovernor::Raise() {
  detail_ = static_cast<Detail>(static_cast<int32_t>(detail_) + 1);
  judgements_ = 0;
  wasRaised_ = true;
}

void DetailGovernor::Lower(double seconds) {
  if (detail_ == Detail::Coarse || (detail_ == Detail::Plain && coarseBan_ > 0)) return;
  timeAbove_ = seconds;
  // Each attempt that fails makes the next one wait longer, or the picture would keep changing its look.
  if (wasRaised_) patience_ = std::min(4 * patience_, longestPatience);
  detail_ = static_cast<Detail>(static_cast<int32_t>(detail_) - 1);
  judgements_ = 0;
  wasRaised_ = false;
}

bool DetailGovernor::MayRaise(double seconds) const {
  return detail_ != Detail::Best && judgements_ >= patience_ &&
         seconds * costOfNext[static_cast<size_t>(detail_)] < budget;
}

}  // namespace engine

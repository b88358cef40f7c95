#include "engine/drawing/DetailGovernor.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {

// The median of so many pictures counts, so that one that waits for a shader or a texture changes nothing.
constexpr size_t picturesPerJudgement = 7;
// In a still picture they take this long to come. What lies longer between two judgements was a pause.
constexpr double longestSpan = 4;
// A detail is taken if a picture needs less than the first, and kept until it needs more than the second.
// Where both are close together, every change in the machine's load shows.
constexpr double comfortable = 0.8 * DetailGovernor::budget, bearable = 1.4 * DetailGovernor::budget;
// For how many seconds pictures may be unbearable before their detail is lowered, and where they are jerky.
constexpr double slowLimit = 6, jerkyLimit = 2;
constexpr double jerky = 2 * DetailGovernor::budget;
constexpr double longestPatience = 3600;
// What has lasted for so many seconds hasn't failed when it becomes slow: the machine is busy.
constexpr double probation = 60;
// So many seconds of calm are lost with each one without.
constexpr double unrest = 4;
// The coarse detail is kept only if it takes no more than this part of the time.
constexpr double leastGain = 0.85;
constexpr double longestCoarseBan = 300;
// About how much longer a picture takes at the next detail, from Coarse on.
constexpr double costOfNext[] = {1.3, 1.3, 1.4, 3};

double CostAbove(Detail detail) { return costOfNext[static_cast<size_t>(detail)]; }

Detail Next(Detail detail, int32_t step) { return static_cast<Detail>(static_cast<int32_t>(detail) + step); }

}  // namespace

void DetailGovernor::Report(double seconds, double now) {
  times_.push_back(seconds);
  if (times_.size() < picturesPerJudgement) return;
  std::ranges::sort(times_);
  const double median = times_[times_.size() / 2];
  times_.clear();
  Judge(median, std::min(now - judgedAt_, longestSpan));
  judgedAt_ = now;
}

void DetailGovernor::Judge(double median, double span) {
  const bool isFresh = std::exchange(isFresh_, false), isTrial = std::exchange(isTrial_, false);
  age_ += span;
  coarseBan_ = std::max(coarseBan_ - span, 0.0);
  slow_ = median > bearable ? slow_ + span : 0;
  const bool isCalm = detail_ != Detail::Best && median * CostAbove(detail_) < comfortable;
  calm_ = detail_ == Detail::Best ? 0 : std::clamp(calm_ + (isCalm ? span : -unrest * span), 0.0, Patience());
  if (detail_ == Detail::Coarse && isTrial && median > timeAbove_ * leastGain) {
    // Enlarging takes time too, and where triangles are the load it only blurs the picture.
    coarseBan_ = longestCoarseBan;
    Change(Detail::Plain);
  } else if ((isFresh && median > comfortable) || slow_ >= (median > jerky ? jerkyLimit : slowLimit)) {
    Lower(median, isFresh);
  } else if (std::exchange(isNew_, false) && calm_ > 0) {
    Raise();
  } else if (detail_ == Detail::Coarse) {
    Improve();
  }
}

void DetailGovernor::Cut() {
  isFresh_ = true;
  times_.clear();
  Improve();
}

void DetailGovernor::Improve() {
  if (detail_ != Detail::Best && calm_ >= Patience()) Raise();
}

void DetailGovernor::Raise() {
  Change(Next(detail_, 1));
  isFresh_ = wasRaised_ = true;
}

void DetailGovernor::Change(Detail detail) {
  detail_ = detail;
  isNew_ = false;
  times_.clear();
  age_ = slow_ = calm_ = 0;
  isTrial_ = true;
  wasRaised_ = false;
}

void DetailGovernor::Lower(double seconds, bool isFresh) {
  if (detail_ == Detail::Coarse || (detail_ == Detail::Plain && coarseBan_ > 0)) return;
  timeAbove_ = seconds;
  Detail detail = Next(detail_, -1);
  if (wasRaised_ && (isFresh || age_ < probation)) {
    // Each attempt that fails makes the next one wait longer, or the picture would keep changing its look.
    double& patience = patience_[static_cast<size_t>(detail)];
    patience = std::min(4 * patience, longestPatience);
  } else {
    // As far as it takes, since each step would be seen. Only a trial tells whether the coarse detail helps.
    for (seconds /= CostAbove(detail); seconds > comfortable && detail > Detail::Plain;
         seconds /= CostAbove(detail))
      detail = Next(detail, -1);
  }
  Change(detail);
}

}  // namespace engine

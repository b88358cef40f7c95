#include "engine/scene/Clock.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>

#include "engine/objects/Text.h"

namespace engine {

namespace {

double DeviceUtc() {
  return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

}  // namespace

std::string DateTime::ShortTime() const { return Text::Format("{0:d2}:{1:d2}", hour, minute); }

std::string DateTime::ShortDate() const { return Text::Format("{0:d4}-{1:d2}-{2:d2}", year, month, day); }

Clock::Clock() : utc_(DeviceUtc()) {}

void Clock::Advance(double realSeconds) {
  realSeconds = std::max(0.0, realSeconds);  // time never runs back, and what is no number is no time
  frame_++;
  realDelta_ = realSeconds;
  realNow_ += realSeconds;
  delta_ = (longest_ ? std::min(realSeconds, *longest_) : realSeconds) * scale_;
  if (!std::isfinite(delta_)) delta_ = 0;  // no number of steps would catch up with it
  now_ += delta_;
  utc_ = utcIsSet_ ? utc_ + realSeconds : DeviceUtc();
}

bool Clock::TakeStep() {
  // Sums of frames and of steps differ by rounding; a step must not slip into the next frame for that.
  if (step_ <= 0 || stepped_ + step_ > now_ + 1e-6) return false;
  stepped_ += step_;
  return true;
}

void Clock::SetUtc(double seconds) {
  utc_ = seconds;
  utcIsSet_ = true;
}

DateTime Clock::ToLocal(double utc) const {
  double whole = std::floor(utc);
  auto seconds = static_cast<std::time_t>(whole) + timeZone_.value_or(0);
  std::tm parts{};
  if (timeZone_) {
    gmtime_r(&seconds, &parts);
  } else {
    localtime_r(&seconds, &parts);
  }
  return {parts.tm_year + 1900,
          parts.tm_mon + 1,
          parts.tm_mday,
          parts.tm_hour,
          parts.tm_min,
          parts.tm_sec,
          static_cast<int32_t>((utc - whole) * 1000),
          parts.tm_yday + 1};
}

}  // namespace engine

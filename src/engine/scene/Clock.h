#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace engine {

// A date and time of day.
struct DateTime {
  int32_t year, month, day;  // month and day from 1
  int32_t hour, minute, second, millisecond;
  int32_t dayOfYear;  // from 1

  std::string ShortTime() const;  // "09:05"
  std::string ShortDate() const;  // "2031-01-25"
};

// The clocks of a client. All of them stand still within a frame.
class Clock {
 public:
  Clock();

  // Seconds of game time since the last frame and since the start. They follow the scale; at 0 they stand.
  float Delta() const { return static_cast<float>(delta_); }
  float Now() const { return static_cast<float>(now_); }
  double NowExact() const { return now_; }
  // Real seconds, whatever the scale.
  float RealDelta() const { return static_cast<float>(realDelta_); }
  float RealNow() const { return static_cast<float>(realNow_); }
  double RealNowExact() const { return realNow_; }
  int64_t Frame() const { return frame_; }

  float Scale() const { return scale_; }
  void SetScale(float scale) { scale_ = scale < 0 ? 0 : scale; }

  // Seconds of game time that one physics step covers.
  float StepLength() const { return static_cast<float>(step_); }
  void SetStepLength(float seconds) { step_ = seconds; }

  // The most that one frame adds to game time, so that a stall or a suspend is no leap; none: no limit.
  void SetLongestDelta(std::optional<double> seconds) { longest_ = seconds; }

  // Seconds since 1970, UTC. It is the device's clock until somebody sets it; from then on it runs with real
  // time.
  double Utc() const { return utc_; }
  void SetUtc(double seconds);
  // In the device's time zone.
  DateTime Local() const { return ToLocal(utc_); }
  DateTime ToLocal(double utc) const;
  // Seconds east of Greenwich; none: as the device is set.
  void SetTimeZone(std::optional<int32_t> seconds) { timeZone_ = seconds; }

 private:
  friend class Client;
  void Advance(double realSeconds);
  // Whether another physics step is due; it counts as done then.
  bool TakeStep();

  double delta_ = 0, now_ = 0;
  double realDelta_ = 0, realNow_ = 0;
  double stepped_ = 0;  // game time covered by physics steps
  double step_ = 0.02;
  double utc_;
  bool utcIsSet_ = false;
  float scale_ = 1;
  int64_t frame_ = 0;
  std::optional<double> longest_;
  std::optional<int32_t> timeZone_;
};

}  // namespace engine

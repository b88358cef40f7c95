/*
 * Turns durations into clock strings or worded text. `Split` breaks seconds into four periods, and
 * `Show` picks which of them to write and asks a callback for the word behind each number. The two
 * methods that take a `TimeStyle` go through `Show`, while `ToTime`, `ToTimeFull` and
 * `ToMinutesFull` have fixed layouts. Words come from `Translate`, so they depend on the current
 * localization.
 */
#include "core/helpers/ExtensionMethods.h"

#include <algorithm>
#include <array>

#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/scene/Clock.h"

namespace Morvik {

using engine::Text;

namespace {

constexpr const char* periodNames[] = {"days", "hours", "minutes", "seconds"};

// Days, hours, minutes and seconds.
std::array<int32_t, 4> Split(int32_t seconds) {
  // For example, 93784 seconds become 1 day, 2 hours, 3 minutes and 4 seconds.
  return {seconds / 86400, seconds % 86400 / 3600, seconds % 3600 / 60, seconds % 60};
}

std::string Plain(int32_t value) { return std::to_string(value); }

// Shows as many periods as asked for, from the first that isn't 0 on; `word` stands behind each number and
// `separator` behind each period but the seconds.
template <class Word>
std::string Show(const std::array<int32_t, 4>& periods, const TimeStyle& style, const char* separator,
                 Word word) {
  const int32_t count = style.periodsCount;
  if (count < 1 || count > 4) return {};
  // The search stops at the seconds even if they are 0, so `first` is always a valid index. A
  // duration of 0 thus shows its seconds, except when a single period is asked for, which gives an
  // empty text.
  int32_t first = 0;
  while (first < 3 && periods[first] == 0) first++;
  if (count == 1 && periods[first] == 0) return {};
  // Moves the start forward to larger periods until `count` of them fit: 59 seconds with a count
  // of 2 start at the minutes.
  if (style.showZeros) first = std::min(first, 4 - count);
  std::string text;
  for (int32_t i = first; i < std::min(4, first + count); i++) {
    // Days, at index 0, are never padded. Zeros after the first period shown are kept, so 3605
    // seconds still show their 0 minutes.
    text += i > 0 && style.alwaysTwoDigits ? ExtensionMethods::TimeFormat(periods[i]) : Plain(periods[i]);
    text += word(i);
    if (i < 3) text += separator;
  }
  return text;
}

}  // namespace

WholeSeconds::WholeSeconds(double seconds) : value(engine::Maths::ToInt32(seconds)) {}

std::string ExtensionMethods::TimeFormat(int32_t value) {
  return value > 9 ? Plain(value) : "0" + Plain(value);
}

std::string ExtensionMethods::ToTime(WholeSeconds seconds) {
  const int32_t all = seconds.value;
  // Hours aren't split into days, so 90000 seconds give "25:00:00". Below 3600 the hours are left
  // out altogether.
  const std::string hours = all >= 3600 ? TimeFormat(all / 3600) + ":" : "";
  return hours + TimeFormat(all % 3600 / 60) + ":" + TimeFormat(all % 60);
}

std::string ExtensionMethods::ToTimeFull(WholeSeconds seconds) {
  // From one hour on the seconds are dropped and the other method takes over. Below that, 65
  // seconds give 1 minute and "05" seconds.
  if (seconds.value >= 3600) return ToMinutesFull(seconds);
  const auto [days, hours, minutes, rest] = Split(seconds.value);
  const std::string end = TimeFormat(rest) + Translate("label_seconds");
  return minutes >= 1 ? Plain(minutes) + Translate("label_minutes") + " " + end : end;
}

std::string ExtensionMethods::ToMinutesFull(WholeSeconds seconds) {
  const auto [days, hours, minutes, rest] = Split(seconds.value);
  // Once there are days, the minutes are dropped. Less than a minute falls through to the next
  // line and shows 0 minutes.
  if (days >= 1) return Plain(days) + Translate("label_days") + " " + Plain(hours) + Translate("label_hours");
  if (hours < 1) return Plain(minutes) + Translate("label_minutes");
  return Plain(hours) + Translate("label_hours") + " " + TimeFormat(minutes) + Translate("label_minutes");
}

std::string ExtensionMethods::GetTimeString(WholeSeconds seconds, const TimeStyle& style) {
  if (seconds.value < 0) return "<0";
  // The whole duration sits in the last place, so 90 seconds stay 90 and `Show` starts at the
  // seconds unless `showZeros` is set.
  const std::array<int32_t, 4> onlySeconds{0, 0, 0, seconds.value};
  const std::array<int32_t, 4> periods = style.secondsOnly ? onlySeconds : Split(seconds.value);
  return Show(periods, style, " ", [&](int32_t i) {
    std::string word = GetLocatizedInclination(periods[i], periodNames[i]);
    if (style.shortening) word = Text::Left(word, 1) + (style.dots ? "." : "");
    return style.spaceAfterNumber ? " " + word : word;
  });
}

std::string ExtensionMethods::GetTimeString(const engine::DateTime& time) {
  return Text::Format("{0:d2}:{1:d2}:{2:d2}", time.hour, time.minute, time.second);
}

std::string ExtensionMethods::GetDigitTimeString(WholeSeconds seconds, const TimeStyle& style) {
  if (seconds.value < 0) return "<0";
  // Of the style, only `periodsCount`, `showZeros` and `alwaysTwoDigits` have an effect here. 3725
  // seconds give "01:02:05" by default.
  return Show(Split(seconds.value), style, ":", [](int32_t) { return ""; });
}

std::string ExtensionMethods::GetLocatizedInclination(int32_t value, const std::string& key,
                                                      bool withNumber) {
  const int32_t last = std::abs(value % 10);
  const char* form = "_2";
  // The last digit picks the form: 21 takes "_1", 3 takes "_2" and 5 takes "_3". The range is
  // tested on the whole value, so 12 takes "_3" while 22 takes "_2".
  if (last == 0 || last >= 5 || (value >= 11 && value <= 14)) {
    form = "_3";
  } else if (last == 1) {
    form = "_1";
  }
  const std::string word = Translate("inclination_" + key + form);
  return withNumber ? Plain(value) + " " + word : word;
}

}  // namespace Morvik

/*
 * Keeps waiting lines in a list in the order of arrival and ranks them only when one is asked for.
 * Add merges a line with what waits, and Take drops stale lines and removes the most urgent of the
 * rest. CanReplace and Interrupts remove nothing, so they test anew whether a waiting line is
 * over. CanReplace can be true with nothing waiting, so Take may still return nothing after it.
 */
#include "projects/skelvane/screens/messages/WaitingNews.h"

#include <algorithm>
#include <tuple>

#include "core/services/BehaviourBase.h"
#include "engine/scene/Client.h"
#include "media/colors/IColorScheme.h"
#include "ui/displays/InformerLine.h"

namespace Morvik {

namespace {

// A line without an isOver callback doesn't count as over.
bool IsOver(const Params& payload) {
  const InformerLine line = InformerLine::Read(payload);
  return line.isOver && line.isOver();
}

bool IsBad(const InformerLine& line) {
  IColorScheme* colors = BehaviourBase::ColorScheme();
  return colors && line.color == colors->Negative();
}

// Bad news about this very moment.
bool IsPressing(const Params& payload) {
  const InformerLine line = InformerLine::Read(payload);
  return line.isOver && IsBad(line);
}

// Tuples compare from left to right, so a bad line of 2 seconds beats a neutral one of 8. The
// seconds decide only when the three flags are equal.
std::tuple<bool, bool, bool, float> UrgencyOf(const Params& payload) {
  const InformerLine line = InformerLine::Read(payload);
  return {line.comesAtOnce, IsPressing(payload), IsBad(line), line.seconds};
}

bool SayTheSame(const Params& one, const Params& other) {
  const InformerLine a = InformerLine::Read(one), b = InformerLine::Read(other);
  return a.textKey == b.textKey && a.name == b.name;
}

// An objective that is complete says more than its last part.
bool SaysMore(const Params& one, const Params& other) {
  const std::string complete = ".ready", part = ".objectComplete";
  const std::string key = InformerLine::Read(one).textKey;
  // For "boat.ready" the part before the ending is "boat", so a waiting "boat.objectComplete" says
  // less.
  const size_t end = key.rfind(complete);
  return end != std::string::npos && InformerLine::Read(other).textKey == key.substr(0, end) + part;
}

}  // namespace

void WaitingNews::Add(const Params& line) {
  std::erase_if(lines_, [&](const Entry& each) { return SaysMore(line, each.line); });
  const Entry entry{line, engine::Client::Current().clock.Now()};
  const auto known =
      std::ranges::find_if(lines_, [&](const Entry& each) { return SayTheSame(each.line, line); });
  // A repeated line gets the new payload and a fresh moment but keeps its place in the list, which
  // decides between equals in Take.
  if (known == lines_.end()) return lines_.push_back(entry);
  *known = entry;
}

std::optional<Params> WaitingNews::Take() {
  constexpr float fresh = 10;  // seconds
  const float now = engine::Client::Current().clock.Now();
  std::erase_if(lines_, [&](const Entry& each) { return now - each.since > fresh || IsOver(each.line); });
  // Of equal elements max_element returns the first, here the one that has been in the list
  // longest.
  const auto next = std::ranges::max_element(
      lines_, [](const Entry& a, const Entry& b) { return UrgencyOf(a.line) < UrgencyOf(b.line); });
  if (next == lines_.end()) return std::nullopt;
  // Copied before the erase, which makes the iterator invalid.
  const Params line = next->line;
  lines_.erase(next);
  return line;
}

bool WaitingNews::Interrupts(const Params& shown) const {
  return !InformerLine::Read(shown).comesAtOnce && std::ranges::any_of(lines_, [](const Entry& each) {
    return InformerLine::Read(each.line).comesAtOnce && !IsOver(each.line);
  });
}

bool WaitingNews::CanReplace(const Params& shown, float seconds) const {
  constexpr float timeToRead = 2.5f;
  if (Interrupts(shown) || (InformerLine::Read(shown).leavesWhenOver && IsOver(shown))) return true;
  if (seconds < glance) return false;
  const bool isRead = seconds >= timeToRead, isPressing = IsPressing(shown);
  if (isPressing && IsOver(shown)) return true;
  // After 2 seconds only pressing news can replace a line that isn't pressing itself; from 2.5
  // seconds on, whatever waits and isn't over can.
  return std::ranges::any_of(lines_, [&](const Entry& each) {
    return (isRead || (IsPressing(each.line) && !isPressing)) && !IsOver(each.line);
  });
}

}  // namespace Morvik

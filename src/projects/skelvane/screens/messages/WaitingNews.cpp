#include "projects/skelvane/screens/messages/WaitingNews.h"

#include <algorithm>
#include <utility>

#include "core/services/BehaviourBase.h"
#include "engine/scene/Client.h"
#include "media/colors/IColorScheme.h"
#include "ui/displays/InformerLine.h"

namespace Morvik {

namespace {

std::pair<bool, float> UrgencyOf(const Params& payload) {
  const InformerLine line = InformerLine::Read(payload);
  IColorScheme* colors = BehaviourBase::ColorScheme();
  return {colors && line.color == colors->Negative(), line.seconds};
}

bool SayTheSame(const Params& one, const Params& other) {
  const InformerLine a = InformerLine::Read(one), b = InformerLine::Read(other);
  return a.textKey == b.textKey && a.name == b.name;
}

}  // namespace

void WaitingNews::Add(const Params& line) {
  const bool isKnown =
      std::ranges::any_of(lines_, [&](const Entry& each) { return SayTheSame(each.line, line); });
  if (!isKnown) lines_.push_back({line, engine::Client::Current().clock.Now()});
}

std::optional<Params> WaitingNews::Take() {
  constexpr float fresh = 10;  // seconds
  const float now = engine::Client::Current().clock.Now();
  std::erase_if(lines_, [&](const Entry& each) { return now - each.since > fresh; });
  const auto next = std::ranges::max_element(
      lines_, [](const Entry& a, const Entry& b) { return UrgencyOf(a.line) < UrgencyOf(b.line); });
  if (next == lines_.end()) return std::nullopt;
  const Params line = next->line;
  lines_.erase(next);
  return line;
}

}  // namespace Morvik

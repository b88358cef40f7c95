/*
 * Shows the match time and team scores from UI messages, and passes each time on to its own
 * subscribers as ready text with the game phase.
 */
#include "screens/hud/BattleInfo.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "world/rules/GamePhase.h"

namespace Morvik {

void BattleInfo::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  // Boxes start at "0" because a score is written only when its message arrives.
  for (const TeamScore& box : teamScores) ExtensionMethods::SafeSetText(box.text, "0");
}

void BattleInfo::Reaction(Message message, const Params& parameters) {
  if (message == Message::SetTeamScore) {
    // Searching from the back finds the later of two boxes for one team; the earlier keeps its
    // "0". A team without a box is ignored.
    const auto box = std::ranges::find(teamScores.rbegin(), teamScores.rend(), parameters.Get<int32_t>(),
                                       &TeamScore::team);
    if (box != teamScores.rend())
      ExtensionMethods::SafeSetText(box->text, engine::ToText(parameters.Get<int32_t>(1)));
  } else if (message == Message::Timer) {
    // A negative time is shown as zero.
    const std::string time = ExtensionMethods::ToTime(std::max(0, parameters.Get<int32_t>()));
    ExtensionMethods::SafeSetText(timer, time);
    Event(Message::BattleTime, {time, parameters.Get<GamePhase>()});
  }
}

void BattleInfo::Describe(engine::Type& type) {
  type.Field("timer", &BattleInfo::timer);
  type.Field("teamScores", &BattleInfo::teamScores);
}
ENGINE_TYPE(BattleInfo)

}  // namespace Morvik

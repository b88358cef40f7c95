/*
 * Answers from the boarding processor whether a craft is about to leave, with whom and when, and
 * calls the other survivors once the first one boards. Without a processor it is not leaving and
 * the wait is 0.
 */
#include "projects/skelvane/map/escapes/DepartureTerms.h"

#include <cmath>

#include "combat/interaction/IActor.h"
#include "combat/interaction/LocalUnit.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"
#include "projects/skelvane/match/MatchNews.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void DepartureTerms::WhenStarted() {
  if (boarding) boarding->onStart.Add(this, &DepartureTerms::OnBoarded);
}

bool DepartureTerms::IsLeaving() const { return boarding && boarding->IsBeingUsed(nullptr); }

bool DepartureTerms::Takes(IUnitController* unit) const {
  // The unit must not be null; Lack tests the player before it asks.
  return boarding && boarding->IsBeingUsed(unit->Actor());
}

// Whoever is on board needs no call to get in.
std::string DepartureTerms::Lack() {
  if (!IsLeaving()) return "";
  IUnitController* player = LocalUnit::Current();
  return player && Takes(player) ? ".aboard" : ".leaving";
}

float DepartureTerms::Wait() { return boarding ? boarding->CurrentTime() : 0; }

void DepartureTerms::OnBoarded(IActor* actor) {
  const bool isFirst = boarding->Actors().size() == 1;
  // The actor is already in the list here, so a size of 1 means the first. If he is the local
  // player, he needs no call.
  if (!isFirst || actor->IsMine()) return;
  // Or the news about the hunter would come before the last call.
  const auto isOver = [craft = Link<DepartureTerms>(this)] { return !craft || !craft->IsLeaving(); };
  // The news may outlive the craft, so its end is tested through a link that can become empty.
  MatchNews::WarnSurvivor(call, engine::ToText(std::ceil(Wait())), isOver);
}

void DepartureTerms::Describe(engine::Type& type) {
  type.Field("boarding", &DepartureTerms::boarding);
  type.Field("call", &DepartureTerms::call);
}
ENGINE_TYPE(DepartureTerms)

}  // namespace Morvik

#include "world/events/GameEventProcessor.h"

#include <algorithm>

#include "core/services/ExtensionsBase.h"
#include "world/events/DataGameEvent.h"

namespace Morvik {

ReferenceGameEvent* GameEventProcessor::Reference() { return eventReference.GetRef<ReferenceGameEvent>(); }

// Some ask in every frame, so an event that a game doesn't have is no news for the log.
bool GameEventProcessor::Check() {
  auto* events = eventReference.GetDatas<DataCollection>();
  auto* event = events ? As<DataGameEvent>(events->Find(eventReference.ReferenceId())) : nullptr;
  return event && event->IsActual();
}

bool GameEventProcessor::CheckBonusType(const std::string& bonusType) const {
  return std::ranges::find(filterBonusTypes, bonusType) == filterBonusTypes.end();
}

void GameEventProcessor::Describe(engine::Type& type) {
  type.Field("eventReference", &GameEventProcessor::eventReference);
  type.Field("filterBonusTypes", &GameEventProcessor::filterBonusTypes);
}

}  // namespace Morvik

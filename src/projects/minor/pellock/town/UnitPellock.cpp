/*
 * Answers the base class's questions about places from the level generator's road, and finds out
 * whether the front car of a chain has arrived. The generator is looked up through the game
 * controller at each question and not kept here.
 */
#include "projects/minor/pellock/town/UnitPellock.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "projects/minor/pellock/town/GameControllerPellock.h"
#include "projects/minor/pellock/town/LevelGenerator.h"
#include "projects/minor/pellock/town/LevelPellock.h"

namespace Morvik::PELLOCK {

void UnitPellock::Init(bool isMe, const std::string& name, int32_t index, LevelPellock* level) {
  IsMe = isMe;
  object->name = name;
  Level = level;
  Index = CurrentIndex = index;
}

bool UnitPellock::ReachedTargetPrev() {
  // Follows PrevUnit to the car that has none before it; a lone car is its own front. The links
  // must not form a ring, or this never ends.
  const RoadUnit* first = this;
  while (first->PrevUnit) first = first->PrevUnit;
  return first->OnTarget;
}

namespace {

LevelGenerator* Road() { return OptionalServices::GameManager<GameControllerPellock>()->Generator(); }

}  // namespace

// All sections have as many lines as the second one.
int32_t UnitPellock::PlacesIn(int32_t) { return Road()->PointsCount(1); }

WENDRAKE::TargetPointResque* UnitPellock::PlaceAt(int32_t stage, int32_t index) {
  engine::Transform* slot = Road()->GetPoint(stage, index);
  // The first request puts the target on the slot, and later ones find it there.
  return slot ? ExtensionMethods::GetOrAdd<TargetPointResque>(slot->object) : nullptr;
}

void UnitPellock::Explain(const char* reason) { DebugTools::Log(this, DebugSubject::DEV5, reason); }

ENGINE_TYPE(TargetPointResque)
ENGINE_TYPE(UnitPellock)

}  // namespace Morvik::PELLOCK

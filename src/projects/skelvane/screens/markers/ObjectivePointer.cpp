#include "projects/skelvane/screens/markers/ObjectivePointer.h"

#include <limits>

#include "combat/interaction/IActor.h"
#include "combat/interaction/LocalUnit.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/values/DataLong.h"
#include "economy/tutorials/ITutorial.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/screens/minigames/MiniGameWindow.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void ObjectivePointer::WhenStarted() { Start(Watch()); }

// The nearest one changes rarely, and to find it takes a look at all of them.
Routine ObjectivePointer::Watch() {
  for (;;) {
    IUnitController* unit = LocalUnit::Current();
    goal_ = unit && IsNeeded(unit) ? Nearest(unit) : nullptr;
    co_await Seconds(0.5f);
  }
}

bool ObjectivePointer::IsNeeded(IUnitController* unit) {
  DataLong* played = battles.GetData<DataLong>();
  ITutorial* guide = OptionalServices::Tutorial();
  return unit->Team() == HuntTeams::survivors && (!played || played->Value() <= battlesCount) &&
         (!guide || guide->IsComplete()) && unit->Player() && unit->Player()->IsWalking() &&
         !(unit->Actor() && unit->Actor()->CurrentInteractive());
}

IInterestPointAI* ObjectivePointer::Nearest(IUnitController* unit) {
  IQuestDispatcher* quests = OptionalServices::QuestDispatcher();
  IQuest* quest = quests ? quests->GetQuestByID(questID) : nullptr;
  if (!quest || !quest->Active() || quest->Complete()) return nullptr;
  IInterestPointAI* nearest = nullptr;
  float least = std::numeric_limits<float>::max();
  for (IQuestObject* object : quest->Objects()) {
    IInterestPointAI* thing = object && !object->Completed() ? object->InterestPoint() : nullptr;
    if (!thing || thing->GetCompleted()) continue;
    const float distance = thing->PointInterest().DistanceTo(unit->Transform()->Position());
    if (distance >= least) continue;
    least = distance;
    nearest = thing;
  }
  return least > nearby ? nearest : nullptr;
}

void ObjectivePointer::EachFrame() {
  const auto way = goal_ && !MiniGameWindow::IsAnyOpen() ? way_.To(goal_->PointInterest()) : std::nullopt;
  ExtensionMethods::SafeSetGOstate(pointer, way.has_value());
  if (!way) return;
  pointer->SetLocalRotation(engine::Quaternion::Euler(0, 0, WayAhead::AngleOf(*way)));
  if (icon) icon->SetRotation(engine::Quaternion::Identity());
}

void ObjectivePointer::Describe(engine::Type& type) {
  using Self = ObjectivePointer;
  type.Field("pointer", &Self::pointer);
  type.Field("icon", &Self::icon);
  type.Field("questID", &Self::questID);
  type.Field("battlesCount", &Self::battlesCount);
  type.Field("nearby", &Self::nearby);
  type.Field("battles", &Self::battles);
}
ENGINE_TYPE(ObjectivePointer)

}  // namespace Morvik

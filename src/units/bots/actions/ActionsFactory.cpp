/*
 * Turns requests for bot actions into action objects. Create serves the general form, in which a
 * parameter list names the kind, while the other methods take typed arguments and build one kind
 * each.
 */
#include "units/bots/actions/ActionsFactory.h"

#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "units/bots/IAI.h"
#include "units/bots/actions/FollowAction.h"
#include "units/bots/actions/FollowPController.h"
#include "units/bots/actions/MovementAction.h"
#include "units/bots/actions/PatrolAction.h"
#include "units/bots/actions/RestAction.h"
#include "units/bots/actions/SearchAction.h"
#include "units/bots/actions/UseAction.h"
#include "units/navigation/Way.h"

namespace Morvik {

// Values are looked up by type and not by position, so a list has room for one meaningful value of
// each type.
AIActionBase* ActionsFactory::Create(const Params& parameters) {
  IAI* owner = parameters.Get<IAI>();
  // Read ahead of the switch because its meaning depends on the kind: seconds for Rest, Follow and
  // Search, the stop distance for Movement. Patrol ignores it.
  const float number = parameters.Get<float>();
  switch (parameters.Get<AIAction>()) {
    case AIAction::Rest:
      return New<RestAction>(number, owner);
    case AIAction::Movement:
      return New<MovementAction>(parameters.Get<engine::Vector3>(), number, owner);
    case AIAction::Patrol:
      return New<PatrolAction>(parameters.Get<Way>(), owner, parameters.Get<int32_t>(),
                               parameters.Get<bool>());
    case AIAction::Follow:
      // The list's one float is taken by the time, so the distance is fixed at 1. CreateFollow
      // lets the caller choose it.
      return New<FollowAction>(parameters.Get<engine::Transform>(), owner, number, 1.0f);
    case AIAction::Search:
      return New<SearchAction>(number, owner, parameters.Get<bool>());
    default:
      // Use, Alarm and Attack end here too, so a caller that passes on an arbitrary kind has to
      // expect null.
      return nullptr;
  }
}

AIActionBase* ActionsFactory::CreateFollow(IUnitController* pController, IAI* ai, float time) {
  return New<FollowPController>(pController, ai, time);
}

AIActionBase* ActionsFactory::CreateFollow(engine::Transform* target, IAI* ai, float time, float distance) {
  return New<FollowAction>(target, ai, time, distance);
}

AIActionBase* ActionsFactory::CreateSearch(bool enemy, float time, IAI* ai) {
  return New<SearchAction>(time, ai, enemy);
}

AIActionBase* ActionsFactory::CreateUse(IAI* ai, IInteractive* interactive, float time) {
  return New<UseAction>(time, ai, interactive);
}

ENGINE_TYPE(ActionsFactory)

}  // namespace Morvik

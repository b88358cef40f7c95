#pragma once

#include <vector>

#include "core/services/StaticBehaviour.h"
#include "engine/objects/Map.h"
#include "projects/skelvane/map/processors/IActionDispatcher.h"
#include "projects/skelvane/map/processors/ManagedAction.h"

namespace Morvik {

class IActor;
class ReferenceAbility;

// Opens the window of a mini-game when the player starts one, or lets a bot simulate it. It completes quest
// objects and sets chances by the progress, and applies the progress that other clients report.
class ActionDispatcher : public StaticBehaviour, public virtual IActionDispatcher {
 public:
  bool debugEnabled = false;
  std::vector<Ref<ManagedAction>> actions;

  Morvik::StaticType StaticType() override { return StaticType::ActionDispatcher; }
  bool DebugEnabled() override { return debugEnabled; }
  void AddManagedObject(IManagedActionObject* obj) override;
  void AddDependentObject(IManagedDependentActionObject* obj) override;
  // The first of that type, or none.
  ManagedAction* GetActionByType(ActionType type) const;
  // Forgets the match.
  void Clear();
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnActionStart(IManagedActionObject* obj, IActor* actor);
  ReferenceAbility* RequiredAbility(ManagedAction* action, IActor* actor);
  void OnActionProgress(IManagedActionObject* obj, float value);
  void UpdateChances(ManagedAction* action, float progress);
  void CompleteQuestObjects(ActionType type);
  void ReceiveProgress(ActionType type, float progress);
  template <class... P>
  void Trace(std::string_view message, const P&... parameters);

  engine::Map<ActionType, std::vector<Link<IManagedActionObject>>> managedObjects;
  engine::Map<ActionType, Link<IManagedDependentActionObject>> dependentObjects;
  engine::Map<ActionType, std::vector<ActionType>> dependences;  // the actions that affect each dependent one
};

}  // namespace Morvik

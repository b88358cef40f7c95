/*
 * Declares the service that makes the actions of bots, registered under its own static type.
 */
#pragma once

#include "core/services/StaticBehaviour.h"
#include "units/bots/IActionsFactory.h"

namespace Morvik {

class ActionsFactory : public StaticBehaviour, public virtual IActionsFactory {
 public:
  Morvik::StaticType StaticType() override { return StaticType::ActionsFactory; }

  // Closed to subclasses, which change or add kinds by overriding Create instead; callers such as
  // PatrolAction then get them through this same entry.
  AIActionBase* CreateAction(const Params& parameters) final { return Create(parameters); }
  AIActionBase* CreateFollow(IUnitController* pController, IAI* ai, float time) override;
  AIActionBase* CreateFollow(engine::Transform* target, IAI* ai, float time, float distance) override;
  AIActionBase* CreateSearch(bool enemy, float time, IAI* ai) override;
  AIActionBase* CreateUse(IAI* ai, IInteractive* interactive, float time) override;

 protected:
  virtual AIActionBase* Create(const Params& parameters);
};

}  // namespace Morvik

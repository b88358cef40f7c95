/*
 * Service that keeps the objects to be updated in one list and walks it in EachFrame.
 */
#pragma once

#include "core/routines/IUpdatable.h"
#include "core/routines/IUpdateSystem.h"
#include "core/services/StaticBehaviour.h"
#include "engine/objects/LiveList.h"

namespace Morvik {

class UpdateSystem : public StaticBehaviour, public virtual IUpdateSystem {
 public:
  Morvik::StaticType StaticType() override { return StaticType::UpdateSystem; }

  void AddUpdatable(IUpdatable* updatable) override;
  void RemoveUpdatable(IUpdatable* updatable) override;

 protected:
  void EachFrame() override;

 private:
  // Null is turned away on adding, so the walk calls its entries without a check.
  engine::LiveList<IUpdatable> updatables_;
};

}  // namespace Morvik

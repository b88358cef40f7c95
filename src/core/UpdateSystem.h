/*
 * Declares a static service, registered under StaticType::UpdateSystem through its base class,
 * which keeps a list of IUpdatable objects that join and leave by calls and overrides the
 * per-frame hook.
 */
#pragma once

#include "core/IUpdatable.h"
#include "core/IUpdateSystem.h"
#include "core/StaticBehaviour.h"
#include "engine/LiveList.h"

namespace Morvik {

class UpdateSystem : public StaticBehaviour, public virtual IUpdateSystem {
 public:
  Morvik::StaticType StaticType() override { return StaticType::UpdateSystem; }

  void AddUpdatable(IUpdatable* updatable) override;
  void RemoveUpdatable(IUpdatable* updatable) override;

 protected:
  void EachFrame() override;

 private:
  engine::LiveList<IUpdatable> updatables_;
};

}  // namespace Morvik

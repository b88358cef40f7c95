#pragma once

#include <vector>

#include "engine/objects/Ref.h"
#include "projects/skelvane/map/traps/ITrapLogic.h"
#include "projects/skelvane/map/traps/TrapLogicType.h"

namespace Morvik {

// Switches an effect on for those who step into the trap, and off when they leave it. The owner is spared.
class TrapLogicBase : public engine::Object, public virtual ITrapLogic {
 public:
  // The effect, which the victim's unit carries out.
  virtual TrapLogicType Type() = 0;

  void OnEnter(const TrapContact& contact) override;
  void OnExit(const TrapContact& contact) override;
  void OnDestroy(ISettingsContainer* settings) override;

 private:
  std::vector<Link<IUnitController>> victims;
};

}  // namespace Morvik

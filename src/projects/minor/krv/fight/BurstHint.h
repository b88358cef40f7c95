#pragma once

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"
#include "projects/minor/krv/fight/SimpleTutor.h"

namespace Morvik::KRV {

class WeaponKRV;

// Beside the player's controller. Tells the owner of an automatic weapon in each fight that it fires while
// the button is held, until he has done so once.
class BurstHint : public BehaviourBase {
 public:
  Ref<SimpleTutor> hint;
  ReferenceGetter isLearned{ReferenceType::Bools, "bools.krv.burst"};

  void BeginFight(const WeaponKRV* weapon);

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  bool isTold_ = false;
  float held_ = 0;  // seconds
};

}  // namespace Morvik::KRV

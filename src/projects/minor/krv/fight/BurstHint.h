#pragma once

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"
#include "projects/minor/krv/fight/SimpleTutor.h"

namespace Morvik::KRV {

class WeaponKRV;

// Tells the owner of an automatic weapon in each fight that it fires while the button is held, until he has
// done so once.
class BurstHint : public BehaviourBase {
 public:
  Ref<SimpleTutor> hint;
  ReferenceGetter isLearned{ReferenceType::Bools, "bools.krv.burst"};

  void BeginFight(WeaponKRV* weapon);

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  Ref<WeaponKRV> weapon_;  // while its owner has to learn it
  float held_ = 0;         // seconds
};

}  // namespace Morvik::KRV

#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

class IDamageActor;

// Stands beside a model's animator, and tells the unit of the moment at which its swing strikes.
class SimpleDamageReceiver : public BehaviourBase {
 public:
  // Without this, it is the first one in its parent.
  void Init(IDamageActor* simpleDamage);
  // For clips.
  void DoDamage();

  static void Describe(engine::Type& type);

 private:
  Link<IDamageActor> simpleDamage_;
};

}  // namespace Morvik

#pragma once

#include "core/services/BehaviourBase.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "media/sound/SoundGetter.h"

namespace Morvik {

// A reward that lies in the world.
class RewardMono : public BehaviourBase {
 public:
  Ref<ReferenceRewardUniversal> reward;
  Ref<SoundGetter> soundOnGet;
  // The number of an effect; -1 for none.
  int32_t effectOnGet = -1;

  // Grants it, switches its object off and tells the windows the amount.
  virtual void Get();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik

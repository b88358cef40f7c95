/*
 * Pays a reward that lies in the world, then plays its sound, effect and vibration and sends a
 * message to the UI. The object is switched off rather than destroyed, and RewardTrigger relies on
 * that to take it only once.
 */
#include "economy/rewards/claims/RewardMono.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "media/effects/IEffects.h"
#include "media/vibration/IVibrationSystem.h"

namespace Morvik {

void RewardMono::Get() {
  reward->Pay(Payer(), {}, 1);
  const engine::Vector3 position = transform->Position();
  ExtensionMethods::SafePlay(soundOnGet, {transform, position});
  // A negative number means no effect, and the effects service may be absent.
  if (effectOnGet >= 0 && Effects()) Effects()->Play(effectOnGet, position, engine::Quaternion::Identity());
  object->SetActive(false);
  if (VibrationSystem()) VibrationSystem()->Vibrate(60);
  ExtensionsBase::Reaction(StaticType::UI, Message::RandomBonusBought,
                           {reward->GetAmount(Payer(), 1), reward});
}

void RewardMono::Describe(engine::Type& type) {
  type.Field("reward", &RewardMono::reward);
  type.Field("soundOnGet", &RewardMono::soundOnGet);
  type.Field("effectOnGet", &RewardMono::effectOnGet);
  type.Method("Get", &RewardMono::Get);
}
ENGINE_TYPE(RewardMono)

}  // namespace Morvik

/*
 * Passes on single events, such as a shot or a respawn, as soon as they arrive, while movement is
 * only remembered. UpdateAnimator then sends the last velocity every frame, so the animation goes
 * on between two Movement messages. Both sources, the hit points and the net player, reach it
 * through Reaction.
 */
#include "online/sync/AnimatorHandler.h"

#include <algorithm>

#include "combat/crashing/DestroyType.h"
#include "combat/health/IHitPointsSystem.h"
#include "combat/weapons/WeaponClass.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "online/sync/INetPlayer.h"

namespace Morvik::NET {

void AnimatorHandler::WhenStarted() {
  // Hit points are optional, and those that are no sender are passed over.
  if (auto* hitPoints = As<ISender>(object->Get<IHitPointsSystem>())) hitPoints->AddSubscriber(this);
}

void AnimatorHandler::SetPlayer(INetPlayer* player) {
  netPlayer_ = player;
  if (player) player->AddSubscriber(this);
}

void AnimatorHandler::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::WeaponUsed: {
      const int32_t weapon = parameters.Get<int32_t>();
      DebugTools::Log(this, DebugSubject::DEV1, ExtensionMethods::Color("{0} WeaponUsed: {1}", "yellow"),
                      object->name, weapon);
      // Only the weapons 1 and 2 count as hand guns; any other number, 0 included, is animated as
      // an assault rifle.
      return Event(message, {weapon == 1 || weapon == 2 ? WeaponClass::HandGun : WeaponClass::AssaultRifle});
    }
    case Message::Destroy:
      return Event(message, {DestroyType::Animator});
    case Message::Movement:
      velocity_ = parameters.Get<engine::Vector3>();
      return;
    case Message::Respawn:
      return Event(message, {});
    case Message::AnimationRequest:
      return Event(message, parameters);
    default:
      return;
  }
}

void AnimatorHandler::UpdateAnimator() {
  constexpr float scale = 0.33f;
  const float speed = velocity_.Length();
  // Speed 1 is sent as 0.33, and speed 3 as 0.6 instead of 0.99. At 0.1 or less it is 0, so that
  // tiny movements do not start a walk. The velocity itself is scaled but not capped.
  Event(Message::Movement, {velocity_ * scale, speed > 0.1f ? std::min(speed * scale, 0.6f) : 0.0f});
  if (netPlayer_) Event(Message::Aiming, {netPlayer_->LookPoint()});
}

ENGINE_TYPE(AnimatorHandler)

}  // namespace Morvik::NET

/*
 * Turns events of abilities into screen effects, camera moves, sounds and task counts. The screen
 * and camera calls go through Publish as messages to the UI, while sounds and tasks go straight to
 * their own objects and are skipped when these are missing. It keeps no state, so whoever switches
 * a screen effect on must also make the matching call that switches it off.
 */
#include "projects/skelvane/abilities/AbilityFeedback.h"

#include "combat/impacts/IBuffInfo.h"
#include "core/messages/IUpdateObject.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "economy/quests/ITaskDispatcher.h"
#include "engine/scene/Transform.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/camera/CameraAnimation.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/screens/hud/UIScreenEffect.h"

namespace Morvik {

void AbilityFeedback::Publish(Message message, const Params& parameters) {
  ExtensionsBase::Reaction(StaticType::UI, message, parameters);
}

void AbilityFeedback::AnimateCamera(CameraAnimation animation) {
  Publish(Message::CameraAnimation, {animation});
}

// The seconds go to the camera alone; the dark edges are sent without a time and wait for EndDaze.
void AbilityFeedback::Daze(float angle, float seconds) {
  Publish(Message::FullScreenEffect,
          {UIScreenEffect::DarkAround, engine::Vector3{12, 12, 1}, engine::Color{1, 1, 1, 1}});
  Publish(Message::CameraAnimation, {CameraAnimation::HeadStrike, angle, seconds});
}

void AbilityFeedback::EndDaze() { Publish(Message::FullScreenEffectOff, {UIScreenEffect::DarkAround}); }

void AbilityFeedback::ShowBorder(const engine::Color& color, float seconds) {
  Publish(Message::FullScreenEffect, {UIScreenEffect::ColoredBorder, color, seconds});
}

void AbilityFeedback::HideBorder() { Publish(Message::FullScreenEffectOff, {UIScreenEffect::ColoredBorder}); }

void AbilityFeedback::ShowProgress(IBuffInfo* buff, float progress) {
  if (auto* shown = As<IUpdateObject>(buff)) shown->OnUpdate()(progress);
}

void AbilityFeedback::PlayAt(SoundGetter* sound, engine::Transform* place) {
  if (sound && !sound->IsEmpty() && place) sound->Play({place, place->Position()});
}

// With two sounds in the list, index 2 gives none, which PlayAt then skips.
SoundGetter* AbilityFeedback::SoundOf(ReferenceAbility* ability, size_t index) {
  return ability && index < ability->sounds.size() ? ability->sounds[index].Get() : nullptr;
}

// Without a task dispatcher the amount is dropped, not kept for later.
void AbilityFeedback::CountTask(const std::string& id, double amount) {
  if (ITaskDispatcher* tasks = OptionalServices::TaskDispatcher()) tasks->Increment(id, amount);
}

}  // namespace Morvik

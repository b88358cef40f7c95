/*
 * Plays the notices of one type on a single banner. ShowNext takes a notice and starts a chain in
 * which each step begins the next: slide in, Pulse, SlideOut, Pause and again ShowNext.
 * notificationProcess_ is set throughout, so that a notice which arrives meanwhile stays in the
 * informer's queue. Disabling the panel breaks the chain through Reset.
 */
#include "screens/messages/GameInformerPanel.h"

#include <cstdint>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/tweens/TweenExtensions.h"
#include "media/tweens/TweenMode.h"
#include "screens/messages/GameNotification.h"
#include "screens/messages/IGameInformer.h"

namespace Morvik {

namespace {

constexpr float slideTime = 0.35f;
constexpr float pauseTime = 0.5f;
constexpr float pulseScale = 1.075f;
constexpr int32_t pulses = 6;

}  // namespace

void GameInformerPanel::WhenStarted() {
  // Until this is set WhenEnabled shows nothing, since the Reset below would cut off a banner
  // begun earlier.
  isStarted_ = true;
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  Reset();
  // Notices may have been queued before this panel subscribed.
  ShowNext();
}

void GameInformerPanel::WhenEnabled() {
  // Picks up what was queued while the panel was disabled.
  if (isStarted_) ShowNext();
}

void GameInformerPanel::WhenDestroyed() {
  if (root) TweenExtensions::StopAllTweens(root);
}

void GameInformerPanel::Reaction(Message message, const Params&) {
  if (message == Message::GameNotificationAdded) ShowNext();
}

void GameInformerPanel::Reset() {
  // Cleared before the early return, for a flag left set would block every later ShowNext.
  notificationProcess_ = false;
  if (!root || !startPosition) return;
  TweenExtensions::StopAllTweens(root);
  root->object->SetActive(false);
  // A stopped tween can leave the banner halfway or enlarged, so place and scale are both put back
  // for the next slide.
  root->SetLocalPosition(startPosition->LocalPosition());
  root->SetLocalScale(engine::Vector3::One());
}

void GameInformerPanel::ShowNext() {
  // These checks must come before GetNext, which takes the notice off its queue: one taken by a
  // busy or inactive panel would be lost.
  if (notificationProcess_ || !object->IsActive() || !OptionalServices::GameInformer()) return;
  GameNotification* notice = GameInformer()->GetNext(notificationsType);
  if (!notice) return;
  const Params& parameters = notice->Parameters();
  ExtensionMethods::SafeSetSprite(image, parameters.Get<std::string>(0));
  ExtensionMethods::SafeSetText(text, ExtensionMethods::Translate(parameters.Get<std::string>(1)));
  // Zero or less makes Pulse use showTime.
  settingTime_ = parameters.Get<float>();
  notificationProcess_ = true;
  root->object->SetActive(true);
  Slide(endPosition, {this, &GameInformerPanel::Pulse});
}

void GameInformerPanel::Slide(engine::Transform* place, const engine::Event<>& afterwards) {
  TweenExtensions::TweenPosition(root, afterwards, place->LocalPosition(), slideTime, TweenMode::OneWay);
}

void GameInformerPanel::Pulse() {
  if (!root->object->IsActive()) return;
  // The time of a tween is that of one way, there or back.
  const float way = (settingTime_ > 0 ? settingTime_ : showTime) / (2 * pulses);
  TweenExtensions::TweenScale(root, {this, &GameInformerPanel::SlideOut}, pulseScale, way,
                              TweenMode::PingPong, pulses, true);
}

void GameInformerPanel::SlideOut() {
  if (root && root->object->IsActive()) Slide(startPosition, {this, [this] { Start(Pause()); }});
}

Routine GameInformerPanel::Pause() {
  // Hidden, but the flag stays set: a notice that arrives during the pause has to wait for its
  // end.
  root->object->SetActive(false);
  co_await Seconds(pauseTime);
  // Has to precede ShowNext, which would otherwise return at once.
  notificationProcess_ = false;
  ShowNext();
}

void GameInformerPanel::Describe(engine::Type& type) {
  type.Field("notificationsType", &GameInformerPanel::notificationsType);
  type.Field("root", &GameInformerPanel::root);
  type.Field("image", &GameInformerPanel::image);
  type.Field("text", &GameInformerPanel::text);
  type.Field("showTime", &GameInformerPanel::showTime);
  type.Field("startPosition", &GameInformerPanel::startPosition);
  type.Field("endPosition", &GameInformerPanel::endPosition);
}
ENGINE_TYPE(GameInformerPanel)

}  // namespace Morvik

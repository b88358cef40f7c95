/*
 * Keeps a button over a point in the world for the ability's Duration. AfterShow copies the point
 * into lastPos and starts the timer, and EachFrame puts the panel over that point again. A tap
 * wins and the end of the timer loses; both go through Finish, which reports the result, stops the
 * game and sends the message.
 */
#include "projects/skelvane/screens/minigames/WindowMiniGamePursuit.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/map/MapEvents.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowMiniGamePursuit::WhenStarted() {
  MiniGameWindow::WhenStarted();
  UTExtensions::SafeSetComplete(button, this, &WindowMiniGamePursuit::OnClick);
}

void WindowMiniGamePursuit::Reaction(Message message, const Params& parameters) {
  MiniGameWindow::Reaction(message, parameters);
  if (message == Message::EndGame) Stop();
}

void WindowMiniGamePursuit::EachFrame() {
  MiniGameWindow::EachFrame();
  PlaceOver(panel, lastPos);
}

void WindowMiniGamePursuit::AfterShow(const Params& parameters) {
  MiniGameWindow::AfterShow(parameters);
  target = parameters.Get<engine::Transform>();
  auto* ability = parameters.Get<Settings>();
  // Without a footprint or an ability there is nothing to aim at and no time limit, so the page
  // closes again before the timer starts.
  if (!target || !ability) return Show(false);
  lastPos = target->Position();
  // Placed here as well as in EachFrame, so the panel doesn't open where the last game left it.
  PlaceOver(panel, lastPos);
  button->interactable = true;
  Start(Run(ability->Get(SettingName::Duration)->current), &timer_);
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Open);
}

Routine WindowMiniGamePursuit::Run(float time) {
  co_await Seconds(time);
  Finish(false);
}

void WindowMiniGamePursuit::Finish(bool success) {
  auto* data = New<engine::Dictionary>();
  data->Set("success", success);
  MapEvents::Report("minigame_prisoner", data);
  Play(success ? soundSuccess : soundFailure);
  // Stops the timer and turns the button off before the message goes out, so neither can bring a
  // second result. EndGame calls Stop alone, and then no result is sent.
  Stop();
  ExtensionsBase::Reaction(StaticType::UI, Message::MiniGamePursuit, {success, target});
}

void WindowMiniGamePursuit::Stop() {
  timer_.Stop();
  button->interactable = false;
  HideAfter(viewPanel, UIAnimationEvent::Close);
}

void WindowMiniGamePursuit::Describe(engine::Type& type) {
  type.Field("panel", &WindowMiniGamePursuit::panel);
  type.Field("viewPanel", &WindowMiniGamePursuit::viewPanel);
  type.Field("button", &WindowMiniGamePursuit::button);
}
ENGINE_TYPE(WindowMiniGamePursuit)

}  // namespace Morvik

/*
 * Lets a sweep run once round a ring, during which the player must press inside each of up to four
 * arcs. AfterShow sets the difficulty, then places the arcs, then starts Run, since each step uses
 * values from the one before. Run counts down with the button off and then drives the sweep, while
 * OnClick compares the sweep with the arcs left in `positions`. Finish reports the result and Stop
 * closes the window; AfterHide empties the lists, to which PlaceArcs appends.
 */
#include "projects/skelvane/screens/minigames/WindowMiniGameInspiration.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/IInteractive.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowMiniGameInspiration::WhenStarted() {
  MiniGameWindow::WhenStarted();
  UTExtensions::SafeSetComplete(button, this, &WindowMiniGameInspiration::OnClick);
}

void WindowMiniGameInspiration::Reaction(Message message, const Params& parameters) {
  MiniGameWindow::Reaction(message, parameters);
  if (message == Message::LevelLoaded) statistics_.OnLevelLoaded("minigame_mona", parameters);
  // The end of the match closes the window without a result: no sound, no message.
  if (message == Message::EndGame) Stop(UIAnimationEvent::Kill);
}

void WindowMiniGameInspiration::EachFrame() {
  MiniGameWindow::EachFrame();
  if (interactive && interactive->Point()) PlaceAtThing(panel, interactive->Point()->Position());
  // Must follow the placing of the panel, whose position it reads.
  KeepInRoom();
  ExtensionMethods::SafeSetGOstate(key, UsesKeys());
}

void WindowMiniGameInspiration::KeepInRoom() {
  if (!ring || !room) return;
  const engine::Vector2 place = panel->AnchoredPosition();
  const engine::Vector2 least = room->OffsetMin(), most = rectTransform->Size() + room->OffsetMax();
  // The panel stays on the thing and just the ring is shifted. With place.x at 950 and a limit of
  // 900 the ring gets -50; inside the room it gets 0.
  ring->SetAnchoredPosition({std::max(least.x, std::min(place.x, most.x)) - place.x,
                             std::max(least.y, std::min(place.y, most.y)) - place.y});
}

bool WindowMiniGameInspiration::UsesKeys() const { return button->interactable; }

void WindowMiniGameInspiration::AfterShow(const Params& parameters) {
  MiniGameWindow::AfterShow(parameters);
  statistics_.launches++;
  // Kept so that AfterHide can unsubscribe from the same object.
  damage = parameters.Get<IDamageProcessor>();
  if (damage) damage->OnDeathCallback().Add(this, &WindowMiniGameInspiration::OnKnockdown);
  interactive = parameters.Get<IInteractive>();
  // A negative counter would give a negative tier and step, and fewer than one arc.
  SetDifficulty(parameters.Get<Settings>(), std::max(0, parameters.Get<int32_t>()));
  PlaceArcs();
  Start(Run(), &game_);
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Open);
}

// Every third success adds an arc. The two between make the sweep faster and the arcs narrower.
void WindowMiniGameInspiration::SetDifficulty(Settings* ability, int32_t counter) {
  // A counter of 7 gives tier 2 and step 1, hence 3 arcs and a speed of 1 + 0.13 + 0.1 = 1.23.
  // From 9 on the number of arcs stays at 4, but speed and narrowness still grow.
  const auto tier = static_cast<float>(counter / 3), step = static_cast<float>(counter % 3);
  targets = std::min(4, counter / 3 + 1);
  speed = 1 + step * 0.13f + tier * 0.05f;
  phaseTime_ = time / speed;
  // Without an ability, targetSize stays as it is and the phase lasts `time` divided by the speed.
  if (!ability) return;
  targetSize = ability->Get(SettingName::Radius)->current - step * 0.005f - tier * 0.01f;
  phaseTime_ = (ability->Get(SettingName::Duration)->current +
                ability->Get(SettingName::DeltaTime)->current * static_cast<float>(counter)) /
               speed;
}

void WindowMiniGameInspiration::PlaceArcs() {
  // Positions are fractions of a full turn. Each arc has its own slot: two arcs lie around 0.25
  // and 0.75, with a random shift based on a fifth of the slot.
  const float slot = 1 / static_cast<float>(targets);
  for (int32_t i = 0; i < targets; i++) {
    const float middle = positions.emplace_back(slot * (static_cast<float>(i) + 0.5f) +
                                                ExtensionMethods::GetRandomF(slot / 5, true));
    // The first arc is bgr1 itself. The others are copies, listed in `dops` so that AfterHide
    // destroys them and not the original.
    engine::Image* arc = full.emplace_back(
        i == 0 ? bgr1.Get() : dops.emplace_back(Instantiate(bgr1, bgr1->transform->Parent())).Get());
    // Turns the arc to its far end, half its size past the middle, so that a shrinking fill keeps
    // the part the sweep reaches last. A middle of 0.25 and a size of 0.1 give -(90 + 18) = -108
    // degrees.
    arc->transform->SetLocalEulerAngles({0, 0, -(middle * 360 + targetSize * 180)});
    arc->SetFillAmount(targetSize);
  }
  // OnClick erases hit arcs from `positions`. This copy keeps its indices in line with `full` for
  // drawing.
  positionsFull = positions;
}

Routine WindowMiniGameInspiration::Run() {
  button->interactable = false;
  // A lead-in as long as the sweep itself, in which presses don't count yet.
  for (showTime = phaseTime_; showTime > 0; showTime -= Delta()) {
    ExtensionMethods::SafeSetFill(red4, showTime / phaseTime_);
    co_await NextFrame();
  }
  ExtensionMethods::SafeSetFill(red4, 0);
  button->interactable = true;
  for (showTime = phaseTime_; showTime > 0; showTime -= Delta()) {
    ShowSweep();
    co_await NextFrame();
  }
  // Reached when the sweep ends with arcs still left. Missing an arc doesn't end the game before
  // that.
  Finish(false);
}

// Of each arc only the part ahead of the sweep is left.
void WindowMiniGameInspiration::ShowSweep() {
  ExtensionMethods::SafeSetFill(bgr0, 1 - Sweep());
  // For a middle of 0.25 and a size of 0.1, a sweep of 0.1 shows the full 0.1, one of 0.28 leaves
  // 0.02, and from 0.3 on nothing is left.
  for (size_t i = 0; i < full.size(); i++)
    full[i]->SetFillAmount(std::max(0.0f, std::min(targetSize, positionsFull[i] + targetSize / 2 - Sweep())));
}

void WindowMiniGameInspiration::OnClick() {
  if (!button->interactable) return;
  const auto hit = std::ranges::find_if(
      positions, [this](float middle) { return std::abs(Sweep() - middle) < targetSize / 2; });
  if (hit == positions.end()) return Finish(false);
  // A hit arc can't be hit twice, so another press at the same place ends the game unless a second
  // arc covers it.
  positions.erase(hit);
  if (positions.empty()) return Finish(true);
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Select);
}

void WindowMiniGameInspiration::Finish(bool success) {
  // A window that is hidden or already closing has had its outcome; without this check a late call
  // would report a second one.
  if (!onScreen || IsClosing()) return;
  if (success) statistics_.successes++;
  Play(success ? soundSuccess : soundFailure);
  Stop(success ? UIAnimationEvent::Close : UIAnimationEvent::Kill);
  ExtensionsBase::Reaction(StaticType::UI, Message::MiniGameInspiration, {success});
}

void WindowMiniGameInspiration::Stop(UIAnimationEvent event) {
  // Keeps Run from reaching its own Finish after the game was decided.
  game_.Stop();
  // Also turns off UsesKeys, and with it the key hint that EachFrame shows.
  button->interactable = false;
  HideAfter(viewPanel, event);
}

void WindowMiniGameInspiration::AfterHide(const Params&) {
  for (engine::Image* copy : std::exchange(dops, {})) engine::Scenes::Destroy(copy->object);
  positions.clear();
  positionsFull.clear();
  full.clear();
  ExtensionMethods::SafeSetFill(bgr0, 1);
  ExtensionMethods::SafeSetFill(red4, 1);
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Actuate);
  if (damage) damage->OnDeathCallback().Remove(this, &WindowMiniGameInspiration::OnKnockdown);
}

// `time` and `targetSize` are registered as the values for a game without an ability.
void WindowMiniGameInspiration::Describe(engine::Type& type) {
  type.Field("panel", &WindowMiniGameInspiration::panel);
  type.Field("ring", &WindowMiniGameInspiration::ring);
  type.Field("room", &WindowMiniGameInspiration::room);
  type.Field("viewPanel", &WindowMiniGameInspiration::viewPanel);
  type.Field("bgr0", &WindowMiniGameInspiration::bgr0);
  type.Field("bgr1", &WindowMiniGameInspiration::bgr1);
  type.Field("red4", &WindowMiniGameInspiration::red4);
  type.Field("button", &WindowMiniGameInspiration::button);
  type.Field("key", &WindowMiniGameInspiration::key);
  type.Field("targetSize", &WindowMiniGameInspiration::targetSize);
  type.Field("time", &WindowMiniGameInspiration::time);
}
ENGINE_TYPE(WindowMiniGameInspiration)

}  // namespace Morvik

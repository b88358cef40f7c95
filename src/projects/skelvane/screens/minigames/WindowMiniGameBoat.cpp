/*
 * Fills a bar as the player presses whichever of two buttons is currently right. Clicks and the
 * left and right keys end in Press, which calls Success or Failure; these change the local fill
 * and streak, redraw, and write the progress to the shared object. PrepareNextPress has to follow
 * each gain, since it sizes the next step from the fill and streak just changed. While the window
 * is hidden the flow turns round, and OnProgress copies the object's progress into the local fill.
 */
#include "projects/skelvane/screens/minigames/WindowMiniGameBoat.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "combat/interaction/IManagedActionObject.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/map/MapEvents.h"
#include "projects/skelvane/screens/minigames/ItemMiniGameBoat.h"
#include "ui/pages/IUI.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowMiniGameBoat::WhenStarted() {
  WindowManagedAction::WhenStarted();
  UTExtensions::SafeSetComplete(button1, this, &WindowMiniGameBoat::OnClick1);
  UTExtensions::SafeSetComplete(button2, this, &WindowMiniGameBoat::OnClick2);
  UTExtensions::SafeSetComplete(buttonClose, this, &WindowMiniGameBoat::ForceStop);
}

void WindowMiniGameBoat::AfterShow(const Params& parameters) {
  streak = 0;
  // ForceStop leaves this flag set, and Press would ignore all input until it is cleared.
  stopped = false;
  UTExtensions::SafeAnimate(viewPanelMain, UIAnimationEvent::Open);
  EnablePumpButtons(true);
  WindowManagedAction::AfterShow(parameters);
  // The base has only now bound the object, so its progress can't be read earlier. The UpdateUI
  // below replaces what the base drew from the old fill.
  if (managedObject) filled = StepsAt(managedObject->Progress());
  UpdateUI();
  auto* data = New<engine::Dictionary>();
  data->Set("action", std::string("begin"));
  MapEvents::Report("minigame_boat", data);
}

void WindowMiniGameBoat::Reaction(Message message, const Params& parameters) {
  WindowManagedAction::Reaction(message, parameters);
  if ((message == Message::AbilityBegin || message == Message::AbilityEnd) &&
      parameters.Get<std::string>() == LogicId::concentration)
    concentration = message == Message::AbilityBegin;
}

void WindowMiniGameBoat::Press(int32_t button, UTView* view) {
  // Keys come here without passing through a button, so the disabled state has to be checked by
  // hand. button1 speaks for both, since EnablePumpButtons switches them together.
  if (stopped || IsClosing() || !button1->interactable) return;
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Click);
  button == currentButton ? Success() : Failure();
}

void WindowMiniGameBoat::Success() {
  WindowManagedAction::Success();
  streak += concentration ? 2 : 1;
  // Uses the size fixed before this press; the new streak counts from the next one. At 20 of 50
  // steps, with a size of 2 and a streak going from 19 to 20, the fill becomes 22 and the next
  // size 20 / 10 + 1 = 3.
  filled = std::min(steps, filled + stepSize);
  PrepareNextPress();
  if (filled < steps) UTExtensions::SafeAnimate(nextItem->View(), UIAnimationEvent::Click);
  UpdateUI();
  if (managedObject) managedObject->SetProgress(static_cast<float>(Chance()) / 100, false);
}

void WindowMiniGameBoat::Failure() {
  WindowManagedAction::Failure();
  // A mistake costs streak but draws no new button or step size, so the button that was right
  // stays right. A streak of 25 falls to 17, one of 5 to 0.
  streak = std::max(0, streak - 8);
  filled = std::max(0, filled - stepSize);
  UpdateUI();
  // The bar loses a whole step of the present size, the shared progress only a single one.
  if (managedObject)
    managedObject->SetProgress(static_cast<float>(filled + stepSize - 1) / static_cast<float>(steps), false);
  UTExtensions::SafeAnimate(viewFullBar, UIAnimationEvent::Select);
}

void WindowMiniGameBoat::OnProgress(IManagedActionObject*, float value) {
  // While the window is open its own fill leads, and a progress event, even one caused by its own
  // SetProgress, must not overwrite it.
  if (onScreen) return;
  filled = StepsAt(value);
  PrepareNextPress();
  if (filled < steps) UpdateUI();
}

int32_t WindowMiniGameBoat::StepsAt(float progress) const {
  // Rounds instead of truncating: 0.44 times 50 may come out just below 22 in floating point, and
  // cutting it would lose a step.
  return static_cast<int32_t>(std::nearbyint(progress * static_cast<float>(steps)));
}

void WindowMiniGameBoat::PrepareNextPress() {
  currentButton = ExtensionMethods::GetRandom(2);
  const int32_t left = steps - filled;
  // Near the end the streak stops counting. With a streak of 25, 30 steps left give a size of 3, 8
  // left give 2 and 5 left give 1. The min keeps a very long streak from passing the full bar.
  stepSize = left < 6 ? 1 : left < 10 ? 2 : std::min(left, streak / 10 + 1);
  if (left == 0) EnablePumpButtons(false);
}

void WindowMiniGameBoat::EnablePumpButtons(bool really) {
  for (engine::Button* button : {button1.Get(), button2.Get()}) {
    button->interactable = really;
    ExtensionMethods::SafeSetAlpha(button->object->Get<engine::Group>(), really ? 1 : 0.2f);
  }
}

void WindowMiniGameBoat::Clear() {
  WindowManagedAction::Clear();
  ExtensionMethods::SafeSetFill(bar, 0);
  filled = streak = 0;
  stepSize = 1;
  // The first press after a reset is judged against this draw, because AfterShow doesn't make one.
  currentButton = ExtensionMethods::GetRandom(2);
}

void WindowMiniGameBoat::UpdateUI() {
  // Shows which button is right, so it must run after PrepareNextPress has drawn one.
  UTExtensions::SafeAnimate(nextItem->View(),
                            currentButton == 1 ? UIAnimationEvent::Custom1 : UIAnimationEvent::Custom2);
  ExtensionMethods::SafeSetText(textChance, engine::ToText(Chance()) + "%");
  ExtensionMethods::SafeSetFill(bar, static_cast<float>(Chance()) / 100);
}

void WindowMiniGameBoat::Describe(engine::Type& type) {
  type.Field("viewPanelMain", &WindowMiniGameBoat::viewPanelMain);
  type.Field("viewFullBar", &WindowMiniGameBoat::viewFullBar);
  type.Field("viewButton1", &WindowMiniGameBoat::viewButton1);
  type.Field("viewButton2", &WindowMiniGameBoat::viewButton2);
  type.Field("button1", &WindowMiniGameBoat::button1);
  type.Field("button2", &WindowMiniGameBoat::button2);
  type.Field("buttonClose", &WindowMiniGameBoat::buttonClose);
  type.Field("nextItem", &WindowMiniGameBoat::nextItem);
  type.Field("textChance", &WindowMiniGameBoat::textChance);
  type.Field("textChanceLabel", &WindowMiniGameBoat::textChanceLabel);
  type.Field("bar", &WindowMiniGameBoat::bar);
  // Chance divides by this value, so whatever is set here must be above zero.
  type.Field("steps", &WindowMiniGameBoat::steps);
}
ENGINE_TYPE(WindowMiniGameBoat)

}  // namespace Morvik

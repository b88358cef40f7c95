/*
 * Shows the current tutorial step: its speech and texts, the character, and arrows at the thing to
 * press. A change of the tutorial schedules one check at the end of the frame, and CheckTutorial
 * then swaps the old step for the new. The target is raised over the panel's canvas while its step
 * lasts and must be lowered before another takes its place. EachFrame looks for a target that
 * isn't there yet, keeps the hints on it and chooses between the arrow beside it and the pointer
 * that leads towards it.
 */
#include "projects/skelvane/screens/hub/PanelTutorialSkelvane.h"

#include <algorithm>
#include <cmath>

#include "combat/interaction/IContextObject.h"
#include "combat/interaction/LocalUnit.h"
#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/routines/ICoroutines.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "economy/tutorials/DataTutorial.h"
#include "economy/tutorials/IItemTutorial.h"
#include "economy/tutorials/ITutorial.h"
#include "economy/tutorials/ReferenceTutorialStep.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/screens/markers/ItemContextSkelvane.h"
#include "projects/skelvane/screens/minigames/MiniGameWindow.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/IUnitController.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

void PanelTutorialSkelvane::WhenStarted() {
  ExtensionMethods::SafeSubscribe(tutorial, this, &PanelTutorialSkelvane::OnChangeTutorial);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  object->SetActive(false);
  // The step may already be set by now, and then no change would announce it.
  OnChangeTutorial();
}

void PanelTutorialSkelvane::Reaction(Message message, const Params&) {
  // The texts are translated when they are set, so a change of language has to set them again.
  // Without a step there is nothing to rewrite.
  if (message == Message::TranslateAll && currentTutorialStep_) ShowTexts(currentTutorialStep_);
}

void PanelTutorialSkelvane::OnChangeTutorial() {
  // Not on its own object, which is inactive between steps.
  if (!pendingCheck_.IsRunning()) Coroutines()->StartStaticCoroutine(this, CheckAtFrameEnd(), &pendingCheck_);
}

// Several changes within one frame end in a single check, which sees the state after the last of
// them.
Routine PanelTutorialSkelvane::CheckAtFrameEnd() {
  co_await FrameEnd();
  CheckTutorial();
}

void PanelTutorialSkelvane::CheckTutorial() {
  auto* record = tutorial.GetData<DataTutorial>();
  ReferenceTutorialStep* step = record && !record->IsCompleted() ? record->CurrentStep() : nullptr;
  // The same step again changes nothing, so its target isn't lowered and raised anew. A missing
  // step goes on, so that the end of a tutorial lowers the target and hides the panel.
  if (step && step == currentTutorialStep_) return;
  // Comes before RaiseTarget, which overwrites the item; the old target would otherwise keep its
  // raised canvas.
  LowerTarget();
  currentTutorialStep_ = step;
  object->SetActive(step && !step->HiddenStep());
  if (!step) return;
  DebugTools::Warning(DebugSubject::DEV1,
                      ExtensionMethods::Color("Start New Tutorial Step: {0}, Item: {1}", "cyan"), step->Id(),
                      step->item);
  ShowStep(step);
  // Runs for a hidden step too: the panel is off, but the target is still raised.
  RaiseTarget();
}

void PanelTutorialSkelvane::ShowStep(ReferenceTutorialStep* step) {
  ExtensionMethods::SafeSetGOstate(speech, step->HasTag("ShowSpeech"));
  ExtensionMethods::SafeSetAnchoredPosition(speech, step->SpeechPos());
  ExtensionMethods::SafeSetGOstate(speechBack, step->HasTag("ShowSpeech"));
  ExtensionMethods::SafeSetAnchoredPosition(speechBack, step->SpeechPos());
  ShowTexts(step);
  for (engine::TextGraphic* text : texts) {
    // With its plate, where that would lie over something else and the speech says it all.
    if (text) text->transform->Parent()->object->SetActive(!step->HasTag("HideText"));
  }
  ExtensionMethods::SafeSetGOstate(darken, !step->HideDarken());
  ExtensionMethods::SafeSetGOstate(placerChar, step->ShowChar());
  ExtensionMethods::SafeSetAnchoredPosition(placerChar, engine::Vector3::From(step->charPos));
  ExtensionMethods::SafeSetScale(imageChar, step->charScale);
  // Just the first state. Once there is a target, AimPointer switches the pointer by distance.
  ExtensionMethods::SafeSetGOstate(direction, step->ShowDirection());
  ExtensionMethods::SafeSetGOstate(congratulation, step->Congratulation());
}

// Kept apart from ShowStep so that a new translation can be put in without resetting the rest.
// Each of the texts gets the same line.
void PanelTutorialSkelvane::ShowTexts(ReferenceTutorialStep* step) {
  ExtensionMethods::SafeSetText(speech, ExtensionMethods::Translate(step->GetString({"speech"})));
  for (engine::TextGraphic* text : texts)
    ExtensionMethods::SafeSetText(text, ExtensionMethods::Translate(step->GetString({"text"})));
}

void PanelTutorialSkelvane::RaiseTarget() {
  const ReferenceTutorialStep* step = currentTutorialStep_;
  ITutorial* service = OptionalServices::Tutorial();
  if (service && !step->item.empty()) currentTutorialItem_ = service->GetTutorialItem(step->item);
  // One above the panel's own order, so that the target is drawn over it: with the panel at 10 the
  // target gets 11.
  if (currentTutorialItem_) currentTutorialItem_->SetCanvas(canvas->sortingLayer, canvas->sortingOrder + 1);
  // An arrow without a target would point at the place of the last one.
  ShowArrow(currentTutorialItem_ != nullptr);
}

// Shows one of the two arrows or neither. The step is read only when show is true, so callers that
// pass true need a current step.
void PanelTutorialSkelvane::ShowArrow(bool show) {
  ExtensionMethods::SafeSetGOstate(leftArrow, show && currentTutorialStep_->LeftArrow());
  ExtensionMethods::SafeSetGOstate(rightArrow, show && !currentTutorialStep_->LeftArrow());
}

void PanelTutorialSkelvane::LowerTarget() {
  if (currentTutorialItem_) currentTutorialItem_->ResetCanvas();
  currentTutorialItem_ = nullptr;
}

void PanelTutorialSkelvane::EachFrame() {
  if (!currentTutorialStep_) return;
  // A target may come after its step, with a window that opens or an object that comes near.
  if (!currentTutorialItem_ && !currentTutorialStep_->item.empty()) RaiseTarget();
  const engine::Rectangle* target = currentTutorialItem_ ? currentTutorialItem_->RectTransform() : nullptr;
  // It would lie over a page that has taken the place of its target's.
  const bool isElsewhere = target && !target->object->IsActive();
  // Hidden through its alpha, because the object's active state belongs to CheckTutorial.
  if (alpha) alpha->alpha = isElsewhere || MiniGameWindow::IsAnyOpen() ? 0 : 1;
  if (!target) return;
  // Set again each frame, so the hints follow a target that moves.
  for (engine::Rectangle* hint : placerHints)
    hint->SetPosition(target->Position() + currentTutorialStep_->HintOffset() * UI()->K());
  // Comes after the hints are placed, as AimPointer measures the way to the first of them, and
  // needs at least one.
  if (currentTutorialStep_->ShowDirection() && direction && !placerHints.empty()) AimPointer();
}

void PanelTutorialSkelvane::AimPointer() {
  engine::Vector2 way = placerHints.front()->AnchoredPosition() - direction->AnchoredPosition();
  // An arrow that would cover the task's text counts as far too, so the pointer then stands in for
  // it even close by.
  const bool isFar = way.Length() > distanceToDirection || ArrowCoversTask();
  ExtensionMethods::SafeSetGOstate(direction, isFar);
  // Far from the middle of the screen, the arrow at the target could cover the buttons of the HUD.
  ShowArrow(!isFar);
  // The straight way to the hint decided the distance; for the angle, the way on foot is better if
  // there is one.
  if (const auto walk = WalkToTarget()) way = *walk;
  // A way of (1, 0) gives 0 degrees and (0, 5) gives 90, so the unrotated image has to point
  // right.
  direction->SetLocalRotation(
      engine::Quaternion::Euler(0, 0, std::atan2(way.y, way.x) * engine::Maths::radiansToDegrees));
}

bool PanelTutorialSkelvane::ArrowCoversTask() const {
  const auto areaOf = [](engine::Transform* part) {
    // Corners 0 and 2 are opposite ones. They are sorted because a mirrored part has them swapped:
    // x of 300 and 100 gives left 100 and width 200, not a negative width.
    const auto corners = As<engine::Rectangle>(part)->WorldCorners();
    const auto [left, right] = std::minmax(corners[0].x, corners[2].x);
    const auto [bottom, top] = std::minmax(corners[0].y, corners[2].y);
    return engine::Rect{left, bottom, right - left, top - bottom};
  };
  const engine::SceneObject* arrow = currentTutorialStep_->LeftArrow() ? leftArrow : rightArrow;
  const engine::Vector2 covered =
      areaOf(arrow->transform).Overlap(areaOf(texts.front()->transform->Parent())).Size();
  // Both sides must overlap; areas that merely touch have a zero side and don't count.
  return covered.x > 0 && covered.y > 0;
}

std::optional<engine::Vector2> PanelTutorialSkelvane::WalkToTarget() {
  constexpr float distanceAhead = 4;  // metres
  // Goes from the marker up to the button that holds it, and from there to the thing in the world.
  // A target that is a plain button of the interface ends in null, and the caller keeps the
  // straight way.
  const auto* marker = As<engine::Component>(currentTutorialItem_.Get());
  auto* button = marker ? marker->object->GetAbove<ItemContextSkelvane>() : nullptr;
  auto* thing = button ? As<IInterestPointAI>(button->Context()) : nullptr;
  IUnitController* unit = LocalUnit::Current();
  IMainCamera* camera = OptionalServices::MainCamera();
  if (!thing || !unit || !camera || !camera->Camera()) return std::nullopt;

  const engine::Vector3 start = unit->Transform()->Position();
  if (!engine::Navigation::FindPath(start, thing->PointInterest(), path_)) return std::nullopt;
  // Walks this length along the path's corners. With legs of 3 and 5 metres, the first leaves 1,
  // so the point lies a fifth of the way along the second. A shorter path ends at its last corner.
  float left = distanceAhead;
  engine::Vector3 ahead = start;
  for (const engine::Vector3& corner : path_.corners) {
    const float distance = ahead.DistanceTo(corner);
    ahead = distance > left ? ahead + (corner - ahead) * (left / distance) : corner;
    left -= distance;
    if (left <= 0) break;
  }
  // Both points are projected, because the pointer turns on the screen and not in the world. Only
  // the direction of the result is used.
  const engine::Vector3 way = camera->Camera()->WorldToScreen(ahead) - camera->Camera()->WorldToScreen(start);
  return engine::Vector2{way.x, way.y};
}

// Registers what is set up from outside. The current step, its item, the pending check and the
// path are working state and are left out.
void PanelTutorialSkelvane::Describe(engine::Type& type) {
  type.Field("tutorial", &PanelTutorialSkelvane::tutorial);
  type.Field("placerHints", &PanelTutorialSkelvane::placerHints);
  type.Field("placerChar", &PanelTutorialSkelvane::placerChar);
  type.Field("imageChar", &PanelTutorialSkelvane::imageChar);
  type.Field("canvas", &PanelTutorialSkelvane::canvas);
  type.Field("alpha", &PanelTutorialSkelvane::alpha);
  type.Field("texts", &PanelTutorialSkelvane::texts);
  type.Field("speech", &PanelTutorialSkelvane::speech);
  type.Field("speechBack", &PanelTutorialSkelvane::speechBack);
  type.Field("leftArrow", &PanelTutorialSkelvane::leftArrow);
  type.Field("rightArrow", &PanelTutorialSkelvane::rightArrow);
  type.Field("darken", &PanelTutorialSkelvane::darken);
  type.Field("congratulation", &PanelTutorialSkelvane::congratulation);
  type.Field("direction", &PanelTutorialSkelvane::direction);
  type.Field("distanceToDirection", &PanelTutorialSkelvane::distanceToDirection);
}
ENGINE_TYPE(PanelTutorialSkelvane)

}  // namespace Morvik

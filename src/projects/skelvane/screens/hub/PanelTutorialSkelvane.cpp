#include "projects/skelvane/screens/hub/PanelTutorialSkelvane.h"

#include <algorithm>
#include <limits>

#include "combat/interaction/IContextObject.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/InteractiveActor.h"
#include "combat/interaction/LocalUnit.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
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
#include "engine/maths/Quaternion.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/screens/markers/ItemContextSkelvane.h"
#include "projects/skelvane/screens/markers/WayTrail.h"
#include "projects/skelvane/screens/minigames/MiniGameWindow.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/IUnitController.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

void PanelTutorialSkelvane::WhenStarted() {
  ExtensionMethods::SafeSubscribe(tutorial, this, &PanelTutorialSkelvane::OnChangeTutorial);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  object->SetActive(false);
  OnChangeTutorial();
}

void PanelTutorialSkelvane::Reaction(Message message, const Params&) {
  if (message == Message::TranslateAll && currentTutorialStep_) ShowTexts(currentTutorialStep_);
}

void PanelTutorialSkelvane::OnChangeTutorial() {
  // Not on its own object, which is inactive between steps.
  if (!pendingCheck_.IsRunning()) Coroutines()->StartStaticCoroutine(this, CheckAtFrameEnd(), &pendingCheck_);
}

Routine PanelTutorialSkelvane::CheckAtFrameEnd() {
  co_await FrameEnd();
  CheckTutorial();
}

void PanelTutorialSkelvane::CheckTutorial() {
  auto* record = tutorial.GetData<DataTutorial>();
  ReferenceTutorialStep* step = record && !record->IsCompleted() ? record->CurrentStep() : nullptr;
  if (step && step == currentTutorialStep_) return;
  LowerTarget();
  currentTutorialStep_ = step;
  object->SetActive(step && !step->HiddenStep());
  if (!step) return;
  DebugTools::Warning(DebugSubject::DEV1,
                      ExtensionMethods::Color("Start New Tutorial Step: {0}, Item: {1}", "cyan"), step->Id(),
                      step->item);
  ShowStep(step);
  RaiseTarget();
  if (alpha) alpha->alpha = 0;  // until the next frame: its target's page may be about to open
  pageHidden_ = engine::Client::Current().clock.Now();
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
  ExtensionMethods::SafeSetGOstate(direction, step->ShowDirection());
  ExtensionMethods::SafeSetGOstate(trail, step->ShowDirection());
  ExtensionMethods::SafeSetGOstate(congratulation, step->Congratulation());
}

void PanelTutorialSkelvane::ShowTexts(ReferenceTutorialStep* step) {
  ExtensionMethods::SafeSetText(speech, ExtensionMethods::Translate(step->GetString({"speech"})));
  for (engine::TextGraphic* text : texts)
    ExtensionMethods::SafeSetText(text, ExtensionMethods::Translate(step->GetString({"text"})));
}

void PanelTutorialSkelvane::RaiseTarget() {
  const ReferenceTutorialStep* step = currentTutorialStep_;
  ITutorial* service = OptionalServices::Tutorial();
  if (service && !step->item.empty()) currentTutorialItem_ = service->GetTutorialItem(step->item);
  if (currentTutorialItem_) currentTutorialItem_->SetCanvas(canvas->sortingLayer, canvas->sortingOrder + 1);
  // An arrow without a target would point at the place of the last one.
  ShowArrow(currentTutorialItem_ != nullptr);
}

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
  if (currentTutorialStep_->ShowDirection()) ChooseNearest();
  if (alpha) alpha->alpha = Opacity();
  const engine::Rectangle* target = currentTutorialItem_ ? currentTutorialItem_->RectTransform() : nullptr;
  if (!target) return;
  for (engine::Rectangle* hint : placerHints)
    hint->SetPosition(target->Position() + currentTutorialStep_->HintOffset() * UI()->K());
  if (currentTutorialStep_->ShowDirection() && direction && !placerHints.empty()) AimPointer();
}

// It comes and goes with the page of its target, or it would lie over the one that takes its place. When the
// player comes back to the camp, that may happen at once, for his new rank, so the guide waits a moment.
float PanelTutorialSkelvane::Opacity() {
  constexpr float patience = 0.7f, fade = 0.2f;  // seconds
  if (MiniGameWindow::IsAnyOpen()) return 0;
  // Whoever is at work knows where to go, and has to see when to tap.
  IUnitController* unit = LocalUnit::Current();
  if (currentTutorialStep_->ShowDirection() && unit && unit->Actor() && unit->Actor()->CurrentInteractive())
    return 0;
  const engine::Rectangle* target = currentTutorialItem_ ? currentTutorialItem_->RectTransform() : nullptr;
  const bool isSeen = !target || target->object->IsActive();
  // A thing on the map has no page, and its marker is faded while the player is far from it.
  if (currentTutorialStep_->item.empty() || currentTutorialStep_->ShowDirection()) return isSeen ? 1 : 0;
  const auto* page = target && isSeen ? target->object->GetAbove<engine::Group>() : nullptr;
  const float opacity = page ? page->alpha : 0;
  const float now = engine::Client::Current().clock.Now();
  if (opacity <= 0) pageHidden_ = now;
  return opacity * std::clamp((now - pageHidden_ - patience) / fade, 0.0f, 1.0f);
}

void PanelTutorialSkelvane::AimPointer() {
  const engine::Vector2 way = (placerHints.front()->Position().XY() - PlaceOfPlayer()) / UI()->K();
  // The button of a thing that can be used needs no arrow, which would only cover it.
  const bool isThere = IsAtTarget();
  const bool isFar =
      !isThere && (way.Length() > distanceToDirection || ArrowCoversTask() || IsAroundCorner());
  ExtensionMethods::SafeSetGOstate(direction, isFar);
  // Far from the middle of the screen, the arrow at the target could cover the buttons of the HUD.
  ShowArrow(!isFar && !isThere);
  const engine::NavigationPath* walk = WalkToTarget();
  trail->Show(isFar ? walk : nullptr);
  if (walk) {
    trail->LayArrow(direction, *walk);
  } else {
    direction->SetLocalRotation(engine::Quaternion::Euler(0, 0, WayAhead::AngleOf(way)));
  }
}

// On the screen. The pointer itself moves along his way.
engine::Vector2 PanelTutorialSkelvane::PlaceOfPlayer() const {
  IUnitController* unit = LocalUnit::Current();
  IMainCamera* camera = OptionalServices::MainCamera();
  if (!unit || !camera || !camera->Camera()) return direction->Position().XY();
  return camera->Camera()->WorldToScreen(unit->Transform()->Position()).XY();
}

bool PanelTutorialSkelvane::IsAtTarget() const {
  IUnitController* unit = LocalUnit::Current();
  auto* actor = unit ? As<InteractiveActor>(unit->Actor()) : nullptr;
  auto* thing = As<IInteractive>(Target());
  return actor && thing && (actor->Near() == thing || actor->CurrentInteractive() == thing);
}

// From there, the arrow at the target would point through a wall.
bool PanelTutorialSkelvane::IsAroundCorner() {
  IInterestPointAI* thing = Target();
  return thing && way_.FirstCorner(thing->PointInterest()) != thing->PointInterest();
}

// Or it would point down through the words.
bool PanelTutorialSkelvane::ArrowCoversTask() const {
  const auto areaOf = [](engine::Transform* part) {
    const auto corners = As<engine::Rectangle>(part)->WorldCorners();
    const auto [left, right] = std::minmax(corners[0].x, corners[2].x);
    const auto [bottom, top] = std::minmax(corners[0].y, corners[2].y);
    return engine::Rect{left, bottom, right - left, top - bottom};
  };
  const engine::SceneObject* arrow = currentTutorialStep_->LeftArrow() ? leftArrow : rightArrow;
  engine::Rect task = areaOf(texts.front()->transform->Parent());
  task.height = std::numeric_limits<float>::max();
  const engine::Vector2 covered = areaOf(arrow->transform).Overlap(task).Size();
  return covered.x > 0 && covered.y > 0;
}

// The step names the generator that was the nearest when the match began, but the player may walk elsewhere.
void PanelTutorialSkelvane::ChooseNearest() {
  const float now = engine::Client::Current().clock.Now();
  if (now < nextChoice_) return;
  nextChoice_ = now + 0.5f;
  way_.favourite = Target();  // or the pointer would turn round between two that are about equally near
  auto* thing = As<engine::Component>(way_.favourite.Get());
  auto* goal = thing ? thing->object->GetBelow<IQuestObject>() : nullptr;
  IQuestDispatcher* quests = OptionalServices::QuestDispatcher();
  IQuest* quest = goal && quests ? quests->GetQuestByID(goal->QuestID()) : nullptr;
  auto* nearest = quest ? As<IInteractive>(way_.NearestOf(quest)) : nullptr;
  ITutorial* guide = OptionalServices::Tutorial();
  if (!nearest || !guide) return;
  if (IItemTutorial* marker = guide->GetTutorialItem(nearest->TutorialObjectId()))
    currentTutorialItem_ = marker;
}

IInterestPointAI* PanelTutorialSkelvane::Target() const {
  const auto* marker = As<engine::Component>(currentTutorialItem_.Get());
  auto* button = marker ? marker->object->GetAbove<ItemContextSkelvane>() : nullptr;
  return button ? As<IInterestPointAI>(button->Context()) : nullptr;
}

const engine::NavigationPath* PanelTutorialSkelvane::WalkToTarget() {
  IInterestPointAI* thing = Target();
  return thing ? way_.OnTo(thing->PointInterest()) : nullptr;
}

std::array<engine::Transform*, 6> PanelTutorialSkelvane::Parts() const {
  return {speechBack,
          placerChar,
          leftArrow->transform,
          rightArrow->transform,
          texts.front()->transform->Parent(),
          direction->Child(0)};
}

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
  type.Field("trail", &PanelTutorialSkelvane::trail);
  type.Field("distanceToDirection", &PanelTutorialSkelvane::distanceToDirection);
}
ENGINE_TYPE(PanelTutorialSkelvane)

}  // namespace Morvik

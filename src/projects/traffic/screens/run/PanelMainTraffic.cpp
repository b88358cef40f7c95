/*
 * Turns messages and data events into what the run panel shows. Reaction sends pages, cars, quests
 * and near misses to their handlers; a followed car then feeds the slider and the speed through
 * its own events, and the scores feed the points plate. A near miss runs as two routines, one that
 * keeps the bonus over the car and one that counts it up. The animator gets triggers from here,
 * and its clips call back to set the alpha and to close the window.
 */
#include "projects/traffic/screens/run/PanelMainTraffic.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "data/levels/DataLevels.h"
#include "economy/resources/DataResource.h"
#include "engine/animation/Animator.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Slider.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

void PointInterval::Describe(engine::Type& type) {
  type.Field("value", &PointInterval::value);
  type.Field("changeSizes", &PointInterval::changeSizes);
}
ENGINE_TYPE(PointInterval)

void PanelMainTraffic::WhenStarted() {
  Window::WhenStarted();
  dataLevels_ = GetDatas<DataLevels>(ReferenceType::Scenes);
  if (dataLevels_) dataLevels_->OnChangedCollection.Add(this, &PanelMainTraffic::OnChangeLevels);
  ShowLevels();
  SetTrigger("Open");
  ExtensionMethods::SafeSubscribe(scores, this, &PanelMainTraffic::ProcessPoints);
  // Passes the thresholds that the stored points have reached already, so that ProcessPoints waits
  // for the next one.
  PassOldPoints();
}

void PanelMainTraffic::WhenDestroyed() {
  LeaveCar();
  Window::WhenDestroyed();
}

void PanelMainTraffic::SetTrigger(std::string_view name) { ExtensionMethods::SafeSetTrigger(animator, name); }

void PanelMainTraffic::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  switch (message) {
    case Message::ToBattle:
      return SetTrigger("Start");
    case Message::ToHangar:
      return SetTrigger("Open");
    case Message::SetPage:
      return OnSetPage(parameters.Get<Page>());
    case Message::UnitInstantiated:
      return FollowCar(parameters.Get<VehicleBase>());
    case Message::Annoncement:
      // A new near miss replaces the one on show, since both would move the same parent. The text
      // goes back to +0 at once because CountBonus waits half a second before it writes.
      nearMiss_.Stop();
      ExtensionMethods::SafeSetText(nearMissValue, "+0");
      Start(ShowNearMiss(parameters.Get<engine::Transform>(), parameters.Get<double>(), 1,
                         parameters.Get<std::string>()),
            &nearMiss_);
      return;
    case Message::QuestsRefreshed:
      ExtensionMethods::SafeSetText(quest, parameters.Get<std::string>());
      return ExtensionMethods::SafeSetValue(sliderLevel, parameters.Get<float>());
    default:
      return;
  }
}

void PanelMainTraffic::OnSetPage(Page page) {
  if (page == Page::Base) ShowLevels();
  if (page == Page::Result) {
    // A quest can have been lost, and has set its share.
    if (!quest) ExtensionMethods::SafeSetValue(sliderLevel, 1);
    SetTrigger("Finish");
  }
  if (page == Page::Fail) {
    // The stopped routine can't reach its own BreakVote any more, so the trigger is set here and
    // the bonus is made invisible at once.
    nearMiss_.Stop();
    SetTrigger("BreakVote");
    ExtensionMethods::SafeSetAlpha(nearMissCanvasGroup, 0);
    // The plate and the thresholds start from the beginning again, with one digit.
    lastStep_ = 0;
    digits_ = 1;
    ResizePlate();
  }
  if (page == Page::Shop) {
    // Goes away at once, without a trigger for the animator.
    onScreen = false;
    object->SetActive(false);
  }
}

// A car without a way leaves the slider to the quest.
void PanelMainTraffic::FollowCar(VehicleBase* car) {
  // The same car may be announced again; a second round of Add would call the handlers twice.
  if (!car || car == vehicle_) return;
  LeaveCar();
  vehicle_ = car;
  if (As<VehicleTraffic>(car)) car->OnMove.Add(this, &PanelMainTraffic::OnMove);
  car->OnSpeed.Add(this, &PanelMainTraffic::OnSpeed);
}

// Removes both handlers, though OnMove was added only for a VehicleTraffic. WhenDestroyed needs it
// too, or the car would keep calling a panel that is gone.
void PanelMainTraffic::LeaveCar() {
  if (!vehicle_) return;
  vehicle_->OnMove.RemoveAll(this);
  vehicle_->OnSpeed.RemoveAll(this);
}

void PanelMainTraffic::OnMove(float part) { ExtensionMethods::SafeSetValue(sliderLevel, part); }

void PanelMainTraffic::OnSpeed(float value) {
  ExtensionMethods::SafeSetText(speed, engine::Text::Fixed(value, 0));
}

// A won run shows its own numbers until the player is back in the menu.
void PanelMainTraffic::OnChangeLevels() {
  if (UI()->CurrentPage() != Page::GameMode) ShowLevels();
}

// Levels count from 0 in the data and from 1 on screen: a current level of 0 shows 1 and 2. The
// slider goes back to the start with them.
void PanelMainTraffic::ShowLevels() {
  if (!dataLevels_) return;
  ExtensionMethods::SafeSetValue(sliderLevel, 0);
  ExtensionMethods::SafeSetText(currentLevel, std::to_string(dataLevels_->Current() + 1));
  ExtensionMethods::SafeSetText(nextLevel, std::to_string(dataLevels_->Current() + 2));
}

// Those of an earlier session.
void PanelMainTraffic::PassOldPoints() {
  const auto* points = scores.GetData<DataResource>();
  if (!points || animatePointsIntervals.empty()) return;
  // With thresholds of 10, 100 and 1000 that each change the size, 150 points pass the first two:
  // digits_ goes from 1 to 3 and lastStep_ to 2. The loop stops at the last entry, so lastStep_
  // stays a valid index.
  while (lastStep_ + 1 < animatePointsIntervals.size() &&
         animatePointsIntervals[lastStep_]->value <= points->Value())
    digits_ += animatePointsIntervals[lastStep_++]->changeSizes;
  ResizePlate();
}

void PanelMainTraffic::ProcessPoints() {
  auto* points = scores.GetData<DataResource>();
  if (!points || animatePointsIntervals.empty()) return;
  const PointInterval* interval = animatePointsIntervals[lastStep_];
  // Goes on only when this change crosses the threshold. For a threshold of 10, going from 8 to 12
  // does, from 10 to 12 does not, as it was reached before.
  if (points->Value() < interval->value || interval->value <= points->PrevValue()) return;
  SetTrigger("PointsUp");
  if (interval->changeSizes) digits_++;
  // Stays on the last entry, because the next call reads the list at this index.
  if (lastStep_ + 1 < animatePointsIntervals.size()) lastStep_++;
  ResizePlate();
}

// The width follows from digits_ alone and the height is kept. With the default sizes two digits
// give 86 + 32 * 2 = 150.
void PanelMainTraffic::ResizePlate() {
  if (backPoints)
    backPoints->SetSizeDelta(
        {startWidth + widthDelta * static_cast<float>(digits_), backPoints->SizeDelta().y});
}

// It hangs over the car for twice the time, or until the car hits somebody after all.
Routine PanelMainTraffic::ShowNearMiss(Ref<engine::Transform> target, double amount, float time,
                                       std::string caption) {
  ExtensionMethods::SafeSetText(nearMissCaption, caption);
  // The count is a routine of its own, and an earlier one would go on writing its sums into the
  // same text.
  counting_.Stop();
  Start(CountBonus(engine::Maths::ToInt32(amount)), &counting_);
  // A BreakVote still set from before must not end the bonus that Vote starts now.
  if (animator) animator->ResetTrigger("BreakVote");
  // VoteSimple is true only on the first level, and false when there is no level data.
  ExtensionMethods::SafeSetBool(animator, "VoteSimple", dataLevels_ && dataLevels_->Current() == 0);
  SetTrigger("Vote");
  // The target is checked again after each frame, since the car can be gone by then. All three
  // ways out lead to the BreakVote below.
  for (float left = 2 * time; left > 0 && target && !(vehicle_ && vehicle_->IsCrashed);) {
    const auto* body = target->object->Get<engine::Body>();
    const engine::Vector3 car = body ? body->DrawnPosition() : target->Position();
    // The point lies 5 units above the car and comes as shares of the screen, which the size of
    // the parent turns into its own units: 0.5 of a width of 1000 is 500.
    const engine::Vector2 place =
        ExtensionMethods::From3DToUI(car + engine::Vector3::Up() * 5, OptionalServices::MainCamera());
    if (nearMissParent) {
      const auto* parent = As<engine::Rectangle>(nearMissParent->Parent());
      nearMissParent->SetAnchoredPosition({place.x * parent->Width(), place.y * parent->Height()});
    }
    left -= engine::Client::Current().clock.Delta();
    co_await engine::FrameEnd();
  }
  SetTrigger("BreakVote");
}

Routine PanelMainTraffic::CountBonus(int32_t amount) {
  // Nothing to count leaves the +0 that Reaction has set.
  if (amount <= 0) co_return;
  co_await engine::Seconds(0.5f);
  ExtensionMethods::SafeSetText(nearMissValue, "+0");
  constexpr int32_t mostSteps = 10;  // so that the whole sum stands there for a second
  // Rounded up, so that at most ten numbers are shown. An amount of 25 gives steps of 3: +3, +6
  // and so on to +24, then +25. An amount below 10 goes up by ones.
  const int32_t step = (amount + mostSteps - 1) / mostSteps;
  for (int32_t i = step; i < amount; i += step) {
    ExtensionMethods::SafeSetText(nearMissValue, "+" + std::to_string(i));
    co_await engine::Seconds(0.05f);
  }
  // Written after the loop, so the exact sum stands at the end even if the steps don't meet it.
  ExtensionMethods::SafeSetText(nearMissValue, "+" + std::to_string(amount));
}

void PanelMainTraffic::AnimationOpen() { ExtensionMethods::SafeSetAlpha(canvasGroup, 1); }

// Makes the panel invisible before the base closes it. ProcessClose is empty in this class, so
// closing is left to this call from a clip.
void PanelMainTraffic::AnimationClose() {
  ExtensionMethods::SafeSetAlpha(canvasGroup, 0);
  Window::Close();
}

void PanelMainTraffic::AnimationNearMissStart() { ExtensionMethods::SafeSetAlpha(nearMissCanvasGroup, 1); }

void PanelMainTraffic::AnimationNearMissStop() { ExtensionMethods::SafeSetAlpha(nearMissCanvasGroup, 0); }

void PanelMainTraffic::Describe(engine::Type& type) {
  type.Field("sliderLevel", &PanelMainTraffic::sliderLevel);
  type.Field("currentLevel", &PanelMainTraffic::currentLevel);
  type.Field("nextLevel", &PanelMainTraffic::nextLevel);
  type.Field("speed", &PanelMainTraffic::speed);
  type.Field("nearMissValue", &PanelMainTraffic::nearMissValue);
  type.Field("nearMissCaption", &PanelMainTraffic::nearMissCaption);
  type.Field("nearMissParent", &PanelMainTraffic::nearMissParent);
  type.Field("nearMissCanvasGroup", &PanelMainTraffic::nearMissCanvasGroup);
  type.Field("scores", &PanelMainTraffic::scores);
  type.Field("animatePointsIntervals", &PanelMainTraffic::animatePointsIntervals);
  type.Field("backPoints", &PanelMainTraffic::backPoints);
  type.Field("startWidth", &PanelMainTraffic::startWidth);
  type.Field("widthDelta", &PanelMainTraffic::widthDelta);
  type.Field("quest", &PanelMainTraffic::quest);
  // These two exist only in this class and are registered by name; the clips use them to show and
  // hide the bonus.
  type.Method("AnimationNearMissStart", &PanelMainTraffic::AnimationNearMissStart);
  type.Method("AnimationNearMissStop", &PanelMainTraffic::AnimationNearMissStop);
}
ENGINE_TYPE(PanelMainTraffic)

}  // namespace Morvik

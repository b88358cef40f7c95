/*
 * Shows or hides the cloud and keeps the figures of the rain up to date. Showing, hiding, tutorial
 * steps and changes of the garden mode move the cloud through ShowCloud and HideCloud, with
 * NormalMode holding most of this back early in the tutorial. UpdateCloudBonus works apart from
 * that: it runs at the start, when the bonus changes, and repeatedly on a timer.
 */
#include "projects/farm/screens/sky/WindowCloud.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/farm/board/FarmPages.h"
#include "projects/farm/data/plots/GardenMode.h"
#include "projects/farm/data/season/DataFarm.h"

namespace Morvik {

void WindowCloud::WhenStarted() {
  WindowFarm::WhenStarted();
  if (!IsPlaying()) return;
  btnCloudView->PlayAnimation(UIAnimationEvent::Open);
  if (NormalMode()) ShowCloud();
  FarmPages::Open(btnCloud, Page::BonusCloud);
  bonusRain_ = GetData<DataTimeBonus>(ReferenceType::TimeBonuses, "timeBonuses.rain");
  bonusRain_->OnChangedItem.Add(this, &WindowCloud::UpdateCloudBonus);
  UpdateCloudBonus();
  // The timer finds the method by its name, which has to stay the same as the one registered in
  // Describe.
  CallRepeatedly("UpdateCloudBonus", 2, 1);
}

// Step 9 is still too early, and step 10 is the first that counts.
bool WindowCloud::NormalMode() { return Farm()->Tutorial()->Step() > 9; }

void WindowCloud::ShowCloud() {
  // Stops a Disable animation that may still be running, which could otherwise work against the
  // new one. HideCloud does the same the other way round.
  view->KillAnimations();
  view->PlayAnimation(UIAnimationEvent::Enable);
}

void WindowCloud::HideCloud() {
  view->KillAnimations();
  view->PlayAnimation(UIAnimationEvent::Disable);
}

void WindowCloud::UpdateCloudBonus() {
  const float left = bonusRain_->Left()->current;
  const bool rains = left > 0;
  cloudTimeIcon->object->SetActive(rains);
  if (!rains) return;
  // The bonus is what comes on top of the usual earning, so one is added to get the factor: a
  // bonus of 1 reads "2X".
  cloudValue->SetText(engine::ToText(bonusRain_->GetBonus(SettingName::Earning) + 1) + "X");
  cloudTime->SetText(ExtensionMethods::GetTimeString(static_cast<double>(left), {.shortening = true}));
}

void WindowCloud::AfterShow(const Params& parameters) {
  WindowFarm::AfterShow(parameters);
  if (NormalMode()) ShowCloud();
}

void WindowCloud::AfterHide(const Params& parameters) {
  WindowFarm::AfterHide(parameters);
  HideCloud();
}

void WindowCloud::Reaction(Message message, const Params& parameters) {
  WindowFarm::Reaction(message, parameters);
  // The bar is one step lower here than in NormalMode. A step completed while the tutorial stands
  // at 9 already brings the cloud, though changes of the garden mode are ignored until step 10.
  if (message == Message::TutorialStepComplete && Farm()->Tutorial()->Step() >= 9) ShowCloud();
  if (message != Message::GardenModeChanged || !NormalMode()) return;
  // Income is the one mode with a cloud, and any other hides it.
  parameters.Get<GardenMode>() == GardenMode::Income ? ShowCloud() : HideCloud();
}

void WindowCloud::Describe(engine::Type& type) {
  type.Field("view", &WindowCloud::view);
  type.Field("btnCloudView", &WindowCloud::btnCloudView);
  type.Field("btnCloud", &WindowCloud::btnCloud);
  type.Field("cloudValue", &WindowCloud::cloudValue);
  type.Field("cloudTime", &WindowCloud::cloudTime);
  type.Field("cloudTimeIcon", &WindowCloud::cloudTimeIcon);
  type.Method("UpdateCloudBonus", &WindowCloud::UpdateCloudBonus);
}
ENGINE_TYPE(WindowCloud)

}  // namespace Morvik

/*
 * Fills a window about a timed event each time it is shown, and keeps its remaining time current
 * until it is hidden or the event ends. AfterShow takes the event and must store it before the
 * texts are filled and the countdown starts, since both read it from eventData_. The reward rows
 * are built once and kept for later showings, while the leaderboard places are set up anew each
 * time.
 */
#include "projects/crowd/screens/events/WindowEventCrowd.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/rewards/ReferenceRewardPlaceContainer.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "online/leaderboards/views/TransformMapper.h"
#include "world/events/DataGameEvent.h"

namespace Morvik {

void WindowEventCrowd::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  eventData_ = parameters.Get<DataGameEvent>();
  // An event that is missing or no longer actual closes the window before anything reads its
  // reference.
  if (!eventData_ || !eventData_->IsActual()) return Close();
  UpdateInfo();
  UpdateData();
  // If the window is shown twice without being hidden between, this keeps a second countdown from
  // running beside the first.
  timeUpdate_.Stop();
  Start(CountDown(), &timeUpdate_);
  if (onScreen) eventData_->SetInformed(true);
}

void WindowEventCrowd::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  timeUpdate_.Stop();
}

void WindowEventCrowd::UpdateInfo() {
  for (TransformMapper* top : placers) top->Init();
  // The order matters: without a root the flag stays false, and with one it is set by the first
  // call, so a later showing doesn't add the same rows again.
  if (!rootRewards || std::exchange(hasRewards_, true)) return;
  auto* table = GetRef<ReferenceRewardPlaceContainer>(ReferenceType::RewardsPlace, dataRewardsId);
  if (!table) return;
  for (ReferenceRewardPlace* row : table->Rewards()->items) {
    // A row that gives this payer nothing, or whose order is -1, gets no item.
    if (row->GetAmount(Payer(), 1) != 0 && row->Order() != -1)
      items_.push_back(ExtensionMethods::Create(UIItemType::ItemRewardPlace, rootRewards, {row}));
  }
}

void WindowEventCrowd::UpdateData() {
  ReferenceGameEvent* reference = eventData_->Reference();
  ExtensionMethods::SafeSetText(eventCaption, ExtensionMethods::Translate(reference->Name()));
  ExtensionMethods::SafeSetText(eventDescription, ExtensionMethods::Translate(reference->descriptionKey));
  ExtensionMethods::SafeSetSprite(eventIcon, reference->Icon());
}

Routine WindowEventCrowd::CountDown() {
  while (eventData_ && eventData_->TimeLeft() > 0) {
    ExtensionMethods::SafeSetText(eventTimeLeft, ExtensionMethods::ToTimeFull(eventData_->TimeLeft()));
    co_await Seconds(1);
  }
  // The time may run out when the window is no longer on the screen, and then there is nothing to
  // close.
  if (onScreen) Close();
}

void WindowEventCrowd::Describe(engine::Type& type) {
  type.Field("eventCaption", &WindowEventCrowd::eventCaption);
  type.Field("eventDescription", &WindowEventCrowd::eventDescription);
  type.Field("eventTimeLeft", &WindowEventCrowd::eventTimeLeft);
  type.Field("eventIcon", &WindowEventCrowd::eventIcon);
  type.Field("placers", &WindowEventCrowd::placers);
  type.Field("rootRewards", &WindowEventCrowd::rootRewards);
  type.Field("dataRewardsId", &WindowEventCrowd::dataRewardsId);
}
ENGINE_TYPE(WindowEventCrowd)

}  // namespace Morvik

/*
 * Shows the score of the run and the best one, and offers a revive while a countdown runs. Init
 * wires the buttons and follows the record of the best score; each AfterShow rewrites both scores,
 * shows or hides the offer and starts the countdown afresh. When it runs out, the offer goes, but
 * the window stays.
 */
#include "projects/minor/wendrake/screens/WindowFailRescue.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/records/Data.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/minor/wendrake/screens/Pulse.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::RESQUE {

namespace {

// The cast cuts off a fraction instead of rounding: 12.7 would read 12.
std::string AmountOf(Data* record) { return std::to_string(static_cast<int64_t>(record->AmountValue())); }

}  // namespace

void WindowFailRescue::Init() {
  Window::Init();
  ExtensionMethods::SafeSubscribe(bestPointsData, this, &WindowFailRescue::UpdateBest);
  UTExtensions::SafeSetPress(buttonRestart, this, &WindowFailRescue::OnRestartClick);
  UTExtensions::SafeSetPress(buttonRevive, this, &WindowFailRescue::OnReviveClick);
}

void WindowFailRescue::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  UpdateData();
  ExtensionMethods::SafeSetGOstate(reviveButtonPlacer, parameters.Get<bool>());
  // A countdown left from an earlier opening must end first. Otherwise two would write the same
  // text, and the older one would hide the new offer too early.
  countDown_.Stop();
  Start(CountDown(), &countDown_);
}

// Writes the number before it waits, and 0 has its second too: 9 gives ten steps, from 9 down to
// 0, so the offer lasts about ten seconds. A fraction is cut off for the display: 2.5 writes 2, 1,
// 0.
Routine WindowFailRescue::CountDown() {
  for (float left = timeForRevive; left >= 0; left--) {
    ExtensionMethods::SafeSetText(reviveTimeText, std::to_string(static_cast<int32_t>(left)));
    co_await Seconds(1);
  }
  ExtensionMethods::SafeSetGOstate(reviveButtonPlacer, false);
}

void WindowFailRescue::UpdateData() {
  UpdateCurrent();
  UpdateBest();
}

// Only when the page opens: right after that the score begins anew.
void WindowFailRescue::UpdateCurrent() {
  if (Data* record = pointsData.Data()) ShowWithPulse(curPoints, AmountOf(record));
}

// Runs at each opening and also when the record reports a change, so a new best appears while the
// page is open. Without a record the old text stays.
void WindowFailRescue::UpdateBest() {
  if (Data* record = bestPointsData.Data())
    ShowWithPulse(bestPoints, ExtensionMethods::Translate(bestWordKey) + " " + AmountOf(record));
}

// Sends ToHangar before it asks for the Base page; no new run is started here.
void WindowFailRescue::OnRestartClick() {
  BehaviourBase::UI()->Reaction(Message::ToHangar, {});
  BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::Base, Page::Base});
}

void WindowFailRescue::Describe(engine::Type& type) {
  type.Field("curPoints", &WindowFailRescue::curPoints);
  type.Field("bestPoints", &WindowFailRescue::bestPoints);
  type.Field("bestWordKey", &WindowFailRescue::bestWordKey);
  type.Field("reviveTimeText", &WindowFailRescue::reviveTimeText);
  type.Field("reviveButtonPlacer", &WindowFailRescue::reviveButtonPlacer);
  type.Field("timeForRevive", &WindowFailRescue::timeForRevive);
  type.Field("buttonRestart", &WindowFailRescue::buttonRestart);
  type.Field("buttonRevive", &WindowFailRescue::buttonRevive);
  type.Field("pointsData", &WindowFailRescue::pointsData);
  type.Field("bestPointsData", &WindowFailRescue::bestPointsData);
}
ENGINE_TYPE(WindowFailRescue)

}  // namespace Morvik::UI::RESQUE

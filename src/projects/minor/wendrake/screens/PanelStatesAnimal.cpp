/*
 * Shows the player's records as texts and a slider and keeps them in step with the data. An update
 * method fetches its record and writes the value, and Fetch registers that same method for later
 * changes, so the first successful look-up is also the subscription. WhenStarted runs all the
 * updates once. Progress has a second path: messages during a run set the slider directly and
 * store the percent, from which a change of page draws it again.
 */
#include "projects/minor/wendrake/screens/PanelStatesAnimal.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "data/values/DataLong.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "projects/minor/wendrake/screens/Pulse.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::RESQUE {

namespace {

// The record holds whole percents and the slider a share, so 42 stands for 0.42.
constexpr float percent = 100;

// The cast cuts the fraction off and does not round: 12.9 becomes "12".
std::string AsDigits(double value) { return std::to_string(static_cast<int64_t>(value)); }

}  // namespace

void PanelStatesAnimal::Init() {
  Window::Init();
  UTExtensions::SafeSetPress(settingsButton, this, &PanelStatesAnimal::OnSettingsClick);
}

void PanelStatesAnimal::WhenStarted() {
  Window::WhenStarted();
  ExtensionMethods::SafeSetGOstate(farmNamePlace, false);
  UpdateData();
}

void PanelStatesAnimal::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  // Whether the progress is visible depends on the current page, so it is checked again with each
  // change.
  if (message == Message::SetPage) UpdateProgress();
  if (message == Message::GameProgress) ShowProgress(parameters.Get<float>());
}

// Both ShowProgress and UpdateProgress come through here, so whichever is first makes the one
// subscription.
DataLong* PanelStatesAnimal::Progress() {
  return Fetch(progressData_, ReferenceType::Longs, progressLongsId, &PanelStatesAnimal::UpdateProgress);
}

void PanelStatesAnimal::ShowProgress(float share) {
  // Without a slider the share is not stored either.
  if (!progressSlider) return;
  // The slider gets the exact share, say 0.426, while the record keeps 43 and would give back
  // 0.43.
  progressSlider->SetValue(share);
  // For those who come back from the settings. Telling of it would round what is shown.
  if (DataLong* progress = Progress()) progress->SetValue(std::lround(share * percent));
}

template <class T>
T* PanelStatesAnimal::Fetch(Link<T>& record, ReferenceType type, const std::string& id, Update update) {
  // A record that is not found stays empty, so the next call looks again. Once found it is kept,
  // which also prevents a second subscription and double updates.
  if (!record) {
    record = GetData<T>(type, id);
    if (record) record->OnChangedItem.Add(this, update);
  }
  return record;
}

// May be called again at will, since records already fetched are only read.
void PanelStatesAnimal::UpdateData() {
  UpdateBest();
  UpdateCurrent();
  UpdateStars();
  UpdateLevel();
  UpdateProgress();
}

// A game that leaves a text out needn't have its record.

void PanelStatesAnimal::UpdateCurrent() {
  if (!curPoints) return;
  if (auto* points =
          Fetch(pointsData_, ReferenceType::Resources, pintsResourceId, &PanelStatesAnimal::UpdateCurrent))
    curPoints->SetText(AsDigits(points->Value()));
}

void PanelStatesAnimal::UpdateBest() {
  if (!bestPoints) return;
  if (auto* best =
          Fetch(bestPointsData_, ReferenceType::Resources, bestPpintsId, &PanelStatesAnimal::UpdateBest))
    ShowWithPulse(bestPoints, AsDigits(best->Value()));
}

void PanelStatesAnimal::UpdateStars() {
  if (!starsCaption) return;
  if (auto* stars =
          Fetch(starsData_, ReferenceType::Resources, starsResourceId, &PanelStatesAnimal::UpdateStars))
    ShowWithPulse(starsCaption, ExtensionMethods::ToFormatNumber(stars->Value(), starsDigits));
}

void PanelStatesAnimal::UpdateLevel() {
  if (!levelCaption) return;
  if (auto* level =
          Fetch(levelData_, ReferenceType::Longs, levelLongsDataId, &PanelStatesAnimal::UpdateLevel))
    ShowWithPulse(levelCaption, std::to_string(level->Value()));
}

void PanelStatesAnimal::UpdateProgress() {
  IUI* ui = BehaviourBase::UI();
  // Without a UI there is no page to ask, and the progress is shown as in a run.
  const bool isInRun = !ui || ui->CurrentPage() == Page::GameMode;
  // The place is switched before the slider is checked, so it also follows the page in a panel
  // without one.
  ExtensionMethods::SafeSetGOstate(progressPlace, isInRun);
  if (!isInRun || !progressSlider) return;
  if (DataLong* progress = Progress())
    progressSlider->SetValue(static_cast<float>(progress->Value()) / percent);
}

void PanelStatesAnimal::OnSettingsClick() {
  IUI* ui = BehaviourBase::UI();
  // The second tap of two would make the settings lead back to themselves.
  if (ui->CurrentPage() == Page::Settings) return;
  // The second value is the page from which the settings are opened and to which they lead back.
  ui->Reaction(Message::RequestPage, {Page::Settings, ui->CurrentPage()});
}

void PanelStatesAnimal::SetPause(bool state) { BehaviourBase::UI()->Reaction(Message::PauseGame, {state}); }

void PanelStatesAnimal::Describe(engine::Type& type) {
  type.Field("farmNamePlace", &PanelStatesAnimal::farmNamePlace);
  type.Field("progressPlace", &PanelStatesAnimal::progressPlace);
  type.Field("curPoints", &PanelStatesAnimal::curPoints);
  type.Field("bestPoints", &PanelStatesAnimal::bestPoints);
  type.Field("levelCaption", &PanelStatesAnimal::levelCaption);
  type.Field("starsCaption", &PanelStatesAnimal::starsCaption);
  type.Field("progressSlider", &PanelStatesAnimal::progressSlider);
  type.Field("settingsButton", &PanelStatesAnimal::settingsButton);
  type.Field("pintsResourceId", &PanelStatesAnimal::pintsResourceId);
  type.Field("bestPpintsId", &PanelStatesAnimal::bestPpintsId);
  type.Field("progressLongsId", &PanelStatesAnimal::progressLongsId);
  type.Field("starsResourceId", &PanelStatesAnimal::starsResourceId);
  type.Field("levelLongsDataId", &PanelStatesAnimal::levelLongsDataId);
  type.Field("starsDigits", &PanelStatesAnimal::starsDigits);
  // Registered by name for content; nothing in this class calls it.
  type.Method("SetPause", &PanelStatesAnimal::SetPause);
}
ENGINE_TYPE(PanelStatesAnimal)

}  // namespace Morvik::UI::RESQUE

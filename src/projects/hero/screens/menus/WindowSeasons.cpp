/*
 * Lets the player leaf through the seasons in a ring and start a battle in one that he owns. Each
 * choice goes through Select, which keeps the season with its place in the list, announces it and
 * refreshes the texts and buttons. Looking at a season doesn't make it the current one; that takes
 * the play button.
 */
#include "projects/hero/screens/menus/WindowSeasons.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/hero/data/seasons/DataSeason.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowSeasons::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(leftArrow, this, &WindowSeasons::OnLeftArrowClick);
  UTExtensions::SafeSetPress(rightArrow, this, &WindowSeasons::OnRightArrowClick);
  UTExtensions::SafeSetPress(playButton, this, &WindowSeasons::OnPlayClick);
  if (DataSeasons* seasons = Seasons()) seasons->OnChangedCollection.Add(this, &WindowSeasons::UpdateData);
}

// An empty collection counts as none, so AfterShow closes the window before anything asks for a
// first season.
DataSeasons* WindowSeasons::Seasons() {
  auto* seasons = GetDatas<DataSeasons>(ReferenceType::Seasons);
  return seasons && !seasons->Items().empty() ? seasons : nullptr;
}

void WindowSeasons::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  DataSeasons* seasons = Seasons();
  if (!seasons) return Close();
  DebugTools::Log(this, DebugSubject::PROG, "seasons count = {0}", seasons->Items().size());
  DataSeason* current = seasons->Current();
  Select(current ? current : As<DataSeason>(seasons->Items().front().Get()));
}

void WindowSeasons::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  // The preview ends.
  if (selectedSeason_ && Seasons()->Current()) Select(Seasons()->Current());
}

void WindowSeasons::Turn(int32_t step) {
  const auto count = static_cast<int32_t>(Seasons()->Items().size());
  // Adding the count keeps a step to the left from going below zero. With 4 seasons, 0 - 1 + 4
  // gives 3, and 3 + 1 + 4 wraps round to 0.
  const int32_t next = (seasonNumber_ + step + count) % count;
  Select(As<DataSeason>(Seasons()->Items()[next].Get()));
}

void WindowSeasons::Select(DataSeason* season) {
  selectedSeason_ = season;
  const DataCollection::Records& records = Seasons()->Items();
  // The place is looked up anew, so the arrows go on from whichever season was chosen last. It has
  // to be one of the records.
  seasonNumber_ = static_cast<int32_t>(std::ranges::find(records, season, &Ref<Data>::Get) - records.begin());
  Event(Message::SelectItem, {ReferenceType::Seasons, season->Reference()->order});
  UpdateData();
}

void WindowSeasons::UpdateData() {
  // The subscription to the collection can call this before a season has been selected.
  if (!selectedSeason_) return;
  ExtensionMethods::SafeSetText(seasonNameText,
                                ExtensionMethods::Translate(selectedSeason_->Reference()->Name()));
  const bool isOwned = selectedSeason_->Bought() || selectedSeason_->Reference()->isDefault;
  ExtensionMethods::SafeSetGOstate(playButton, isOwned);
  ExtensionMethods::SafeSetGOstate(unlockButton, !isOwned);
}

void WindowSeasons::OnPlayClick() {
  // Comes before ToBattle, so that the battle finds the new season. AfterHide then selects this
  // one again, not the former.
  if (selectedSeason_) Seasons()->SetCurrent(selectedSeason_);
  Event(Message::ToBattle, {});
}

void WindowSeasons::Describe(engine::Type& type) {
  type.Field("leftArrow", &WindowSeasons::leftArrow);
  type.Field("rightArrow", &WindowSeasons::rightArrow);
  type.Field("playButton", &WindowSeasons::playButton);
  type.Field("unlockButton", &WindowSeasons::unlockButton);
  type.Field("seasonNameText", &WindowSeasons::seasonNameText);
}
ENGINE_TYPE(WindowSeasons)

}  // namespace Morvik

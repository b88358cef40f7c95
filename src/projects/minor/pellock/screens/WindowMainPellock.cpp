/*
 * Runs the main menu: its buttons start a run, open and close the list of cars and pay for the
 * next grade of the workshop. The window keeps no workshop of its own but looks up the current one
 * each time. UpdateUpgradeBtn redraws all that depends on it, after a purchase, on showing and
 * when the collection reports a change.
 */
#include "projects/minor/pellock/screens/WindowMainPellock.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/IPrice.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/minor/pellock/data/DataWorkshop.h"
#include "ui/controls/ObjectState.h"
#include "ui/displays/ImageColorSwitcher.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/EscapeKey.h"

namespace Morvik::UI::PELLOCK {

using Morvik::PELLOCK::DataWorkshop;
using Morvik::PELLOCK::DataWorkshops;

void WindowMainPellock::WhenStarted() {
  UTWindow::WhenStarted();
  UTExtensions::SafeSetPress(buttonStartGame, this, &WindowMainPellock::OnStartClick);
  UTExtensions::SafeSetPress(buttonUnitsList, this, &WindowMainPellock::OnListClick);
  UTExtensions::SafeSetPress(buttonUpgrade, this, &WindowMainPellock::OnUpgradeClick);
  UTExtensions::SafeSetPress(buttonCloseList, this, &WindowMainPellock::OnCloseList);
  // The next one comes with a new road, after the window has opened.
  Workshops()->OnChangedCollection.Add(this, &WindowMainPellock::UpdateUpgradeBtn);
  UpdateUpgradeBtn();
}

void WindowMainPellock::EachFrame() {
  UTWindow::EachFrame();
  if (EscapeKey::IsReleased()) OnCloseList();
}

void WindowMainPellock::AfterShow(const Params& parameters) {
  UTWindow::AfterShow(parameters);
  UpdateUpgradeBtn();
  // With this flag the window opens with the list already in view.
  const bool isForGarage = parameters.Get<bool>();
  if (isForGarage) OnListClick();
}

// Only sends the message. The game controller answers it with BeginRun, which does nothing while
// the road is still being laid.
void WindowMainPellock::OnStartClick() { BehaviourBase::UI()->Reaction(Message::ToBattle, {}); }

void WindowMainPellock::OnListClick() {
  UpdateUpgradeBtn();
  ExtensionMethods::SafeSetGOstate(unitsListPlace, true);
}

void WindowMainPellock::OnCloseList() { ExtensionMethods::SafeSetGOstate(unitsListPlace, false); }

DataWorkshops* WindowMainPellock::Workshops() {
  return ExtensionsBase::GetDatas<DataWorkshops>(ReferenceType::Workshops);
}

// None if there are no workshops, or if none is chosen and none is a default, so callers have to
// check.
DataWorkshop* WindowMainPellock::Workshop() {
  auto* workshops = Workshops();
  return workshops ? workshops->Current() : nullptr;
}

// Pays first, then builds. Buy has made the workshop his, so GradeUp raises the grade instead of
// only handing it over: from -1 it goes to 0, shown as 1/5 if the last grade is 4.
void WindowMainPellock::OnUpgradeClick() {
  DataWorkshop* workshop = Workshop();
  if (!workshop || workshop->IsBuilt()) return;
  if (!workshop->Buy(workshop->Reference()->Price(), Payer())) return;
  workshop->GradeUp();
  // Buy sent its change before the grade rose, and GradeUp sends nothing, so the new grade is sent
  // here.
  workshop->Send();
  UpdateUpgradeBtn();
}

void WindowMainPellock::UpdateUpgradeBtn() {
  DataWorkshop* workshop = Workshop();
  if (!workshop) return;
  auto* reference = workshop->Reference();
  // Grades start at -1 for nothing built, so both numbers are one higher: grade 2 of 4 gives 3/5.
  const int64_t built = workshop->Grade() + 1, all = reference->MaxGrade() + 1;
  // The price is checked only while a part is left, so a finished workshop never enables the
  // button.
  const bool isAffordable = built < all && reference->Price()->Check(Payer(), 1);
  ExtensionMethods::SafeSetText(textWorkshop, ExtensionMethods::Translate(reference->Name()));
  ExtensionMethods::SafeSetText(textSavedCount, engine::Text::Format("{0}/{1}", built, all));
  ExtensionMethods::SafeSetText(textPrice, reference->Price()->GetAmountString(Payer()));
  // The number of built parts picks the variant of the picture, from "0" on.
  ExtensionMethods::SafeSetSprite(imageWorkshop, reference->GetIcon({std::to_string(built)}));
  UTExtensions::SafeSetInteractable(buttonUpgrade, isAffordable);
  ExtensionMethods::SafeSetGOstate(upgradeMark, isAffordable);
  for (ImageColorSwitcher* image : imageColorSwitches) {
    if (image) image->SetState(ObjectState::Priced);
  }
  ExtensionMethods::SafeSetGOstate(pricePlace, built < all);
  ExtensionMethods::SafeSetGOstate(textComplete, built == all);
  ExtensionMethods::SafeSetText(textComplete, WhatComesNext());
  ExtensionMethods::SafeSetGOstate(adsPlace, false);
}

std::string WindowMainPellock::WhatComesNext() {
  DataWorkshop* next = Workshops()->Next();
  // The collection isn't checked again: the caller has just got a workshop from it.
  if (!next) return ExtensionMethods::Translate("pellock_complete");
  return engine::Text::Format(ExtensionMethods::Translate("pellock_complete_next"),
                              ExtensionMethods::Translate(next->Reference()->Name()));
}

void WindowMainPellock::Describe(engine::Type& type) {
  type.Field("buttonStartGame", &WindowMainPellock::buttonStartGame);
  type.Field("buttonUpgrade", &WindowMainPellock::buttonUpgrade);
  type.Field("buttonUnitsList", &WindowMainPellock::buttonUnitsList);
  type.Field("buttonCloseList", &WindowMainPellock::buttonCloseList);
  type.Field("unitsListPlace", &WindowMainPellock::unitsListPlace);
  type.Field("imageColorSwitches", &WindowMainPellock::imageColorSwitches);
  type.Field("pricePlace", &WindowMainPellock::pricePlace);
  type.Field("adsPlace", &WindowMainPellock::adsPlace);
  type.Field("textPrice", &WindowMainPellock::textPrice);
  type.Field("textWorkshop", &WindowMainPellock::textWorkshop);
  type.Field("textSavedCount", &WindowMainPellock::textSavedCount);
  type.Field("textComplete", &WindowMainPellock::textComplete);
  type.Field("imageWorkshop", &WindowMainPellock::imageWorkshop);
  type.Field("upgradeMark", &WindowMainPellock::upgradeMark);
}
ENGINE_TYPE(WindowMainPellock)

}  // namespace Morvik::UI::PELLOCK

#include "projects/minor/pellock/screens/WindowMainPellock.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/controls/ObjectState.h"
#include "ui/displays/ImageColorSwitcher.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/EscapeKey.h"

namespace Morvik::UI::PELLOCK {

void WindowMainPellock::WhenStarted() {
  UTWindow::WhenStarted();
  UTExtensions::SafeSetPress(buttonStartGame, this, &WindowMainPellock::OnStartClick);
  UTExtensions::SafeSetPress(buttonUnitsList, this, &WindowMainPellock::OnListClick);
  UTExtensions::SafeSetPress(buttonUpgrade, this, &WindowMainPellock::OnUpgradeClick);
  UTExtensions::SafeSetPress(buttonCloseList, this, &WindowMainPellock::OnCloseList);
}

void WindowMainPellock::EachFrame() {
  UTWindow::EachFrame();
  if (EscapeKey::IsReleased()) OnCloseList();
}

void WindowMainPellock::AfterShow(const Params& parameters) {
  UTWindow::AfterShow(parameters);
  UpdateUpgradeBtn();
}

void WindowMainPellock::OnStartClick() { BehaviourBase::UI()->Reaction(Message::ToBattle, {}); }

void WindowMainPellock::OnListClick() { ExtensionMethods::SafeSetGOstate(unitsListPlace, true); }

void WindowMainPellock::OnCloseList() { ExtensionMethods::SafeSetGOstate(unitsListPlace, false); }

void WindowMainPellock::UpdateUpgradeBtn() {
  ExtensionMethods::SafeSetText(textSavedCount, "many");
  for (ImageColorSwitcher* image : imageColorSwitches) {
    if (image) image->SetState(ObjectState::Priced);
  }
  ExtensionMethods::SafeSetGOstate(pricePlace, true);
  ExtensionMethods::SafeSetGOstate(adsPlace, false);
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
  type.Field("textSavedCount", &WindowMainPellock::textSavedCount);
}
ENGINE_TYPE(WindowMainPellock)

}  // namespace Morvik::UI::PELLOCK

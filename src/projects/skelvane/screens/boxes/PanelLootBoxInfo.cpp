/*
 * Shows one box in a small panel and chooses its message, open button and timer by whether the box
 * is ready or still in process. The box arrives with the show parameters and stays in dataLootBox,
 * which the handlers read. Opening, time running out and missing money each hide the panel, and
 * the last two then send a UI message that leads on.
 */
#include "projects/skelvane/screens/boxes/PanelLootBoxInfo.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {

void PanelLootBoxInfo::AfterShow(const Params& parameters) {
  ShowBox(parameters.Get<DataLootBoxUniversal>());
}

void PanelLootBoxInfo::UpdateButtons() {
  // Everything is hidden before the null test, so a panel without a box shows no buttons.
  HideButtons();
  if (!dataLootBox) return;
  const bool isReady = dataLootBox->Opened() > 0;
  ExtensionMethods::SafeSetText(messageText,
                                ExtensionMethods::Translate(isReady ? unlockedKey : unlokingKey));
  ExtensionMethods::SafeSetGOstate(buttonOpen, isReady);
  ActivateTimer(dataLootBox->InProcess());
}

void PanelLootBoxInfo::OnOpenClick() {
  LootBoxControls::OnOpenClick();
  Show(false);
}

void PanelLootBoxInfo::OnTimeOut() {
  Show(false);
  // The info page must not become its own way back.
  const Page page = UI()->CurrentPage();
  // Opened over the Base page, this passes Base as the page to return to; opened over LootBoxInfo,
  // it passes Base too.
  ExtensionsBase::Reaction(
      StaticType::UI, Message::RequestPage,
      {Page::LootBoxInfo, page == Page::LootBoxInfo ? Page::Base : page, dataLootBox.Get()});
}

void PanelLootBoxInfo::OnMissingMoney(MessageBoxParams* warning) {
  Show(false);
  // The warning's first button brings this panel back. The box is captured by value, so the button
  // shows the one held now even if dataLootBox changes meanwhile; the warning must have at least
  // one button.
  warning->buttons[0]->onClick.Add(this, [this, box = dataLootBox] {
    ExtensionsBase::Reaction(StaticType::UI, Message::ShowPanel, {panelType, box.Get()});
  });
  ExtensionsBase::Reaction(StaticType::UI, Message::NoResource, {warning, UI()->CurrentPage()});
}

void PanelLootBoxInfo::Describe(engine::Type& type) {
  type.Field("messageText", &PanelLootBoxInfo::messageText);
  type.Field("unlokingKey", &PanelLootBoxInfo::unlokingKey);
  type.Field("unlockedKey", &PanelLootBoxInfo::unlockedKey);
}
ENGINE_TYPE(PanelLootBoxInfo)

}  // namespace Morvik

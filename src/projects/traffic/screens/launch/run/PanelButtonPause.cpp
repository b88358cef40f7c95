/*
 * Shows the pause button by the page that is set, and asks the UI for the FastMenu page when it is
 * pressed.
 */
#include "projects/traffic/screens/launch/run/PanelButtonPause.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void PanelButtonPause::WhenCreated() {
  // Done at creation and not undone on hiding: Reaction must still be called on a hidden object to
  // show it again.
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  UTExtensions::SafeSetPress(buttonPause, this, &PanelButtonPause::OnPause);
}

void PanelButtonPause::Reaction(Message message, const Params& parameters) {
  if (message != Message::SetPage) return;
  auto* tutorial = dataTutorial.GetData<DataTutorial>();
  // Missing guide data counts as a completed guide. This is worked out when a page is set, so
  // completing the guide shows the button at the next SetPage.
  object->SetActive(parameters.Get<Page>() == Page::GameMode && (!tutorial || tutorial->IsCompleted()));
}

void PanelButtonPause::OnPause() {
  // The second of two quick clicks would make the pause lead back to itself.
  if (UI()->CurrentPage() == Page::FastMenu) return;
  // The page that is open now goes along as the second parameter, for the way back.
  UI()->Reaction(Message::RequestPage, {Page::FastMenu, UI()->CurrentPage()});
}

void PanelButtonPause::Describe(engine::Type& type) {
  type.Field("buttonPause", &PanelButtonPause::buttonPause);
  type.Field("dataTutorial", &PanelButtonPause::dataTutorial);
}
ENGINE_TYPE(PanelButtonPause)

}  // namespace Morvik

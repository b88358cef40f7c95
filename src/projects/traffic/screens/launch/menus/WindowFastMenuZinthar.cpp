#include "projects/traffic/screens/launch/menus/WindowFastMenuZinthar.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/records/Data.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/traffic/data/launch/DataChallengeVelkarro.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::ZINTHAR {

namespace {

void GoToHangar(const Params& parameters = {}) {
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, parameters);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
}

}  // namespace

void WindowFastMenuZinthar::WhenCreated() {
  UTWindow::WhenCreated();
  UTExtensions::SafeSetPress(buttonResume, this, &WindowFastMenuZinthar::OnResumeClick);
  UTExtensions::SafeSetPress(buttonReload, this, &WindowFastMenuZinthar::OnReloadClick);
  UTExtensions::SafeSetPress(buttonSettings, this, &WindowFastMenuZinthar::OnSettingsClick);
  UTExtensions::SafeSetPress(buttonToHangar, this, &WindowFastMenuZinthar::OnToHangarClick);
}

void WindowFastMenuZinthar::OnResumeClick() { Close(); }

void WindowFastMenuZinthar::OnToHangarClick() {
  if (auto* challenges = GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes))
    challenges->PrematureRestarted = challenges->IsRestarted = true;
  GoToHangar();
}

void WindowFastMenuZinthar::OnSettingsClick() {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Settings, Page::FastMenu, true});
}

void WindowFastMenuZinthar::Describe(engine::Type& type) {
  type.Field("buttonResume", &WindowFastMenuZinthar::buttonResume);
  type.Field("buttonReload", &WindowFastMenuZinthar::buttonReload);
  type.Field("buttonSettings", &WindowFastMenuZinthar::buttonSettings);
  type.Field("buttonToHangar", &WindowFastMenuZinthar::buttonToHangar);
}
ENGINE_TYPE(WindowFastMenuZinthar)

void WindowTaskInfoZinthar::WhenCreated() {
  UTWindow::WhenCreated();
  UTExtensions::SafeSetPress(buttonOptions, this, &WindowTaskInfoZinthar::OnOptionsClick);
  UTExtensions::SafeSetPress(buttonToHangar, this, &WindowTaskInfoZinthar::OnToHangar);
}

void WindowTaskInfoZinthar::AfterShow(const Params& parameters) {
  UTWindow::AfterShow(parameters);
  ExtensionMethods::SafeSetGOstate(rectOptions, false);
}

void WindowTaskInfoZinthar::OnToHangar() { GoToHangar({false}); }

void WindowTaskInfoZinthar::OnOptionsClick() { ExtensionMethods::SafeSetGOstate(rectOptions, true); }

void WindowTaskInfoZinthar::Describe(engine::Type& type) {
  type.Field("buttonOptions", &WindowTaskInfoZinthar::buttonOptions);
  type.Field("buttonToHangar", &WindowTaskInfoZinthar::buttonToHangar);
  type.Field("textTaskNumber", &WindowTaskInfoZinthar::textTaskNumber);
  type.Field("textTaskCaption", &WindowTaskInfoZinthar::textTaskCaption);
  type.Field("textTaskDescription", &WindowTaskInfoZinthar::textTaskDescription);
  type.Field("textAttempt", &WindowTaskInfoZinthar::textAttempt);
  type.Field("textResult", &WindowTaskInfoZinthar::textResult);
  type.Field("textTaskTarget", &WindowTaskInfoZinthar::textTaskTarget);
  type.Field("rectOptions", &WindowTaskInfoZinthar::rectOptions);
}
ENGINE_TYPE(WindowTaskInfoZinthar)

void WindowShopZinthar::WhenStarted() {
  UTWindow::WhenStarted();
  for (ReferenceGetter& action : actions) {
    if (Data* offer = action.Data())
      ExtensionMethods::Create(UIItemType::ItemShopAction, rectItemsContainer, {offer});
  }
}

void WindowShopZinthar::Describe(engine::Type& type) {
  type.Field("rectItemsContainer", &WindowShopZinthar::rectItemsContainer);
  type.Field("actions", &WindowShopZinthar::actions);
}
ENGINE_TYPE(WindowShopZinthar)

}  // namespace Morvik::UI::ZINTHAR

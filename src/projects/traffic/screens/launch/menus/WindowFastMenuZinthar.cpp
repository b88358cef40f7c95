/*
 * Runs the pause menu of a launch, the task page and the store page. The pause menu stops the
 * world when it is shown and keeps it stopped while a page such as the settings leads back to it.
 * Reaction decides from each SetPage whether the menu is being left for good, and the pause then
 * ends after the fade, on the way to the hangar or on destruction. The other two windows are
 * plain: one toggles a panel of options, the other builds a row for each offer.
 */
#include "projects/traffic/screens/launch/menus/WindowFastMenuZinthar.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/records/Data.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/traffic/data/launch/DataChallengeVelkarro.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTExtensions.h"
#include "world/flow/WorldPause.h"

namespace Morvik::UI::ZINTHAR {

namespace {

// Two messages are needed: the first sends the launch back with the caller's parameters, the
// second asks for the base page.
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

void WindowFastMenuZinthar::Reaction(Message message, const Params& parameters) {
  // The settings lead back to this page.
  if (message == Message::SetPage)
    isLeaving_ = parameters.Get<Page>() != FirstPage() && parameters.Get<Page>(1) != FirstPage();
  // The flag is worked out before this call, so that it is already right if the base class hides
  // the window and AfterHide reads it.
  UTWindow::Reaction(message, parameters);
  // Goes on at normal speed, whatever slow motion was on before the pause. Since this clears
  // isHolding_, a later Release with the old scale does nothing.
  if (message == Message::ToHangar) Release(1);
  // Covers a menu that is already inactive, for example behind the settings, when a page is set
  // that does not lead back. There is no fade left to wait for.
  if (isLeaving_ && !object->IsActive()) Release(scale_);
}

void WindowFastMenuZinthar::AfterShow(const Params& parameters) {
  UTWindow::AfterShow(parameters);
  isHolding_ = true;
  Hold();
}

// Not before it has faded: the world may go on in slow motion, and the menu would fade as slowly.
void WindowFastMenuZinthar::AfterHide(const Params& parameters) {
  UTWindow::AfterHide(parameters);
  if (isLeaving_) Release(scale_);
}

// A change of speed that had begun before the pause goes on, and counts after it.
void WindowFastMenuZinthar::EachFrame() {
  UTWindow::EachFrame();
  if (isHolding_) Hold();
}

// EachFrame calls this as long as the menu holds the world, so it acts only when no pause is on.
// The scale must be read before the pause begins: a world running at 0.3 is remembered as 0.3 and
// handed back by Release.
void WindowFastMenuZinthar::Hold() {
  if (WorldPause::IsOn()) return;
  scale_ = engine::Client::Current().clock.Scale();
  WorldPause::Begin();
}

void WindowFastMenuZinthar::Release(float scale) {
  // Several paths lead here for one showing of the menu. The exchange lets only the first of them
  // end the pause, so a pause this window does not hold is left alone.
  if (std::exchange(isHolding_, false)) WorldPause::End(scale);
}

void WindowFastMenuZinthar::OnResumeClick() { Close(); }

// Marks the attempt as broken off. WindowMainZinthar::OnStart reads IsRestarted to choose how the
// next launch begins.
void WindowFastMenuZinthar::GiveUp() {
  if (auto* challenges = GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes))
    challenges->PrematureRestarted = challenges->IsRestarted = true;
}

void WindowFastMenuZinthar::OnToHangarClick() {
  GiveUp();
  GoToHangar();
}

// The next attempt begins as soon as the car is back at the start.
void WindowFastMenuZinthar::OnReloadClick() {
  GiveUp();
  // Names the counter as the page to go to, where GoToHangar would ask for the base page.
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::BattleStartCounter});
}

void WindowFastMenuZinthar::OnSettingsClick() {
  // FastMenu goes second as the page to return to, the same place where Reaction looks for the way
  // back in SetPage.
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
  // Options opened during an earlier showing must not still be open now.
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
  // An entry whose reference yields no record gets no row. The rows are built here only, so an
  // entry added to the list later does not appear by itself.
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

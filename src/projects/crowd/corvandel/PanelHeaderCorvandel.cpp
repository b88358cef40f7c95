/*
 * Keeps the parts of a header in step with the current page, and its labels in step with the
 * player's name, level and progress. UpdateData compares the page that UI() reports with the list
 * of each part. The name and level arrive through subscriptions, the progress through GameProgress
 * messages. Buttons and the Escape key end in requests to the UI, which this code sends but does
 * not carry out itself.
 */
#include "projects/crowd/corvandel/PanelHeaderCorvandel.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/values/DataLong.h"
#include "data/values/DataString.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "online/players/PlayerNames.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/EscapeKey.h"

namespace Morvik::UI::CORVANDEL {

void PanelHeaderCorvandel::WhenStarted() {
  HeaderWithMessage::WhenStarted();
  UTExtensions::SafeSetPress(buttonBack, this, &PanelHeaderCorvandel::OnBackClick);
  UTExtensions::SafeSetPress(buttonSettings, this, &PanelHeaderCorvandel::OnSettingsClick);
  // The subscriptions only bring later changes, so the direct calls below fill the labels with the
  // values of now.
  ExtensionMethods::SafeSubscribe(stringsUsername, this, &PanelHeaderCorvandel::UpdateUsername);
  ExtensionMethods::SafeSubscribe(longsUserLevel, this, &PanelHeaderCorvandel::UpdateUserLevel);
  UpdateData();
  UpdateUsername();
  UpdateUserLevel();
}

void PanelHeaderCorvandel::AfterShow(const Params& parameters) {
  HeaderWithMessage::AfterShow(parameters);
  UpdateData();
}

void PanelHeaderCorvandel::Reaction(Message message, const Params& parameters) {
  HeaderWithMessage::Reaction(message, parameters);
  // While the header is hidden a change of page is skipped here. AfterShow makes up for it, since
  // UpdateData asks UI() for the page instead of remembering one.
  if (message == Message::SetPage && onScreen && object->IsActive()) UpdateData();
  if (message == Message::ShowWarning) ShowMessage(parameters.Get<std::string>(), parameters.Get<float>());
  if (message == Message::GameProgress) UpdateProgress(parameters.Get<float>());
  // The question is asked only on the Base page, but the message line is cleared on whichever page
  // Back arrives.
  if (message == Message::Back) {
    AskForExit();
    ClearMessage();
  }
}

void PanelHeaderCorvandel::EachFrame() {
  HeaderWithMessage::EachFrame();
  // The key takes the same two steps as Back but sends no Back message, so other subscribers learn
  // nothing of it from here.
  if (!EscapeKey::IsReleased()) return;
  AskForExit();
  ClearMessage();
}

void PanelHeaderCorvandel::AskForExit() {
  if (UI() && UI()->CurrentPage() == Page::Base)
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::ExitMenu, Page::Base});
}

void PanelHeaderCorvandel::OnSettingsClick() {
  // The second tap of two would make the settings lead back to themselves.
  if (UI()->CurrentPage() == Page::Settings) return;
  // The second page is the one to return to: opened from Base, the request is {Settings, Base}.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Settings, UI()->CurrentPage()});
}

void PanelHeaderCorvandel::OnBackClick() {
  ExtensionsBase::Reaction(StaticType::UI, Message::Back, {UI()->CurrentPage()});
}

// Its parts

void PanelHeaderCorvandel::UpdateData() {
  // Without a UI there is no page to compare, and the parts stay as they are.
  if (!UI()) return;
  const Page page = UI()->CurrentPage();
  // An empty list hides the part on every page. In PageElementsOptions an empty list means the
  // opposite.
  const auto show = [page](engine::Component* part, const std::vector<Page>& pages) {
    ExtensionMethods::SafeSetGOstate(part, std::ranges::count(pages, page) > 0);
  };
  show(buttonSettings, pagesWithSettings);
  show(buttonBack, pagesWithBack);
  show(resDrawer, pagesWithResDrawer);
  show(usernamePlace, pagesWithUsername);
  show(progressPlace, pagesWithProgress);
  show(userLevelPlace, pagesWithUserLevel);
}

void PanelHeaderCorvandel::UpdateUsername() {
  // While the value is not there, the label keeps its old text.
  if (auto* name = stringsUsername.GetData<DataString>()) PlayerNames::Show(textUsername, name->Value());
}

void PanelHeaderCorvandel::UpdateUserLevel() {
  if (auto* level = longsUserLevel.GetData<DataLong>())
    ExtensionMethods::SafeSetText(textUserLevel, engine::ToText(level->Value()));
}

void PanelHeaderCorvandel::UpdateProgress(float value) {
  ExtensionMethods::SafeSetValue(sliderProgress, value);
  auto* level = longsUserLevel.GetData<DataLong>();
  // The slider moves with every message, but the labels are written only when the level differs
  // from the one they show. The start value of -1 lets a first level of 0 through as well.
  if (!level || level->Value() == lastLevel_) return;
  lastLevel_ = level->Value();
  ExtensionMethods::SafeSetText(textCurLevel, engine::ToText(lastLevel_));
  // At level 7 the two labels read 7 and 8.
  ExtensionMethods::SafeSetText(textNextLevel, engine::ToText(lastLevel_ + 1));
}

// The engine learns the fields by these names. lastLevel_ is left out, because it only remembers
// what the labels show.
void PanelHeaderCorvandel::Describe(engine::Type& type) {
  type.Field("buttonSettings", &PanelHeaderCorvandel::buttonSettings);
  type.Field("pagesWithSettings", &PanelHeaderCorvandel::pagesWithSettings);
  type.Field("buttonBack", &PanelHeaderCorvandel::buttonBack);
  type.Field("pagesWithBack", &PanelHeaderCorvandel::pagesWithBack);
  type.Field("resDrawer", &PanelHeaderCorvandel::resDrawer);
  type.Field("pagesWithResDrawer", &PanelHeaderCorvandel::pagesWithResDrawer);
  type.Field("usernamePlace", &PanelHeaderCorvandel::usernamePlace);
  type.Field("pagesWithUsername", &PanelHeaderCorvandel::pagesWithUsername);
  type.Field("textUsername", &PanelHeaderCorvandel::textUsername);
  type.Field("progressPlace", &PanelHeaderCorvandel::progressPlace);
  type.Field("pagesWithProgress", &PanelHeaderCorvandel::pagesWithProgress);
  type.Field("sliderProgress", &PanelHeaderCorvandel::sliderProgress);
  type.Field("textCurLevel", &PanelHeaderCorvandel::textCurLevel);
  type.Field("textNextLevel", &PanelHeaderCorvandel::textNextLevel);
  type.Field("userLevelPlace", &PanelHeaderCorvandel::userLevelPlace);
  type.Field("pagesWithUserLevel", &PanelHeaderCorvandel::pagesWithUserLevel);
  type.Field("textUserLevel", &PanelHeaderCorvandel::textUserLevel);
  type.Field("stringsUsername", &PanelHeaderCorvandel::stringsUsername);
  type.Field("longsUserLevel", &PanelHeaderCorvandel::longsUserLevel);
}
ENGINE_TYPE(PanelHeaderCorvandel)

}  // namespace Morvik::UI::CORVANDEL

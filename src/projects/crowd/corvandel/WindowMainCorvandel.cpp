/*
 * Fills the hub page with the player's rank and name and turns its buttons into requests to the
 * UI. WhenStarted connects the buttons and subscribes to the name and the rank, then UpdateData
 * writes the first values. AfterShow writes them again each time the page is shown, and later
 * changes reach UpdateRank and UpdateUsername directly.
 */
#include "projects/crowd/corvandel/WindowMainCorvandel.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataString.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "online/players/PlayerNames.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::CORVANDEL {

void WindowMainCorvandel::WhenStarted() {
  UTWindow::WhenStarted();
  UTExtensions::SafeSetPress(startGame, this, &WindowMainCorvandel::OnStartGame);
  UTExtensions::SafeSetPress(buttonEditUsername, this, &WindowMainCorvandel::OnEditUsername);
  ExtensionMethods::SafeSubscribe(getterUsername, this, &WindowMainCorvandel::UpdateUsername);
  IRankSystem* ranks = OptionalServices::RankSystem();
  // Without a rank system or a current rank nothing is subscribed, and UpdateRank leaves the label
  // and the bar untouched.
  if (IRank* rank = ranks ? ranks->Current() : nullptr)
    rank->OnUpdate().Add(this, &WindowMainCorvandel::UpdateRank);
  UpdateData();
}

void WindowMainCorvandel::AfterShow(const Params& parameters) {
  UTWindow::AfterShow(parameters);
  UpdateData();
}

// The page stays open below the settings.
void WindowMainCorvandel::Reaction(Message message, const Params& parameters) {
  UTWindow::Reaction(message, parameters);
  // The label holds a text that is already translated, so it has to be built anew when the
  // language changes.
  if (message == Message::TranslateAll) UpdateRank();
}

void WindowMainCorvandel::UpdateData() {
  UpdateRank();
  UpdateUsername();
  // This runs at the start and after every show, so the same helper gets Init many times. The call
  // needs a helper; the default of the field supplies one.
  rateUsHelper->Init(Payer(), nullptr);
}

void WindowMainCorvandel::UpdateRank() {
  IRankSystem* ranks = OptionalServices::RankSystem();
  IRank* rank = ranks ? ranks->Current() : nullptr;
  if (!rank) return;
  const bool isLast = rank->Expa()->Percent() >= 1;  // nothing is left to reach
  const std::string text = ExtensionMethods::Translate(isLast ? stringLastLevelKey : stringLevelKey);
  // At level 4 with a half-filled bar the text names level 5. At level 10 with a full bar it names
  // 10, with the other key.
  ExtensionMethods::SafeSetText(textLevel, engine::Text::Format(text, rank->Level() + (isLast ? 0 : 1)));
  ExtensionMethods::SafeSetFill(imageFillRank, rank->Expa()->Percent());
}

void WindowMainCorvandel::UpdateUsername() {
  if (auto* name = getterUsername.GetData<DataString>()) PlayerNames::Show(textUsername, name->Value());
}

void WindowMainCorvandel::OnStartGame() {
  // A press that comes while the page is off screen starts no match.
  if (onScreen) ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle);
}

void WindowMainCorvandel::OnEditUsername() {
  // Base is the page to return to after the name has been edited.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::EditUserName, Page::Base});
}

void WindowMainCorvandel::Describe(engine::Type& type) {
  type.Field("startGame", &WindowMainCorvandel::startGame);
  type.Field("buttonEditUsername", &WindowMainCorvandel::buttonEditUsername);
  type.Field("imageFillRank", &WindowMainCorvandel::imageFillRank);
  type.Field("textLevel", &WindowMainCorvandel::textLevel);
  type.Field("stringLevelKey", &WindowMainCorvandel::stringLevelKey);
  type.Field("stringLastLevelKey", &WindowMainCorvandel::stringLastLevelKey);
  type.Field("textUsername", &WindowMainCorvandel::textUsername);
  type.Field("getterUsername", &WindowMainCorvandel::getterUsername);
  type.Field("rateUsHelper", &WindowMainCorvandel::rateUsHelper);
}
ENGINE_TYPE(WindowMainCorvandel)

}  // namespace Morvik::UI::CORVANDEL

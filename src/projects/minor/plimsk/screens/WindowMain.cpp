/*
 * Shows the current level's name and leads to the skins and the daily present by page requests.
 * The level text is written at the start, at each showing and when the language changes, all
 * through ShowLevel, so it follows both the progress and the translation.
 */
#include "projects/minor/plimsk/screens/WindowMain.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/levels/DataLevels.h"
#include "data/values/DataBool.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::PLIMSK {

void WindowMain::Init() {
  Window::Init();
  // Outside play the buttons stay unbound and the records are not touched.
  if (!IsPlaying()) return;
  ShowLevel();
  UTExtensions::SafeSetPress(btnSelect, this, &WindowMain::ToSkins);
  UTExtensions::SafeSetPress(btnChest, this, &WindowMain::ToChest);
  auto* cheat = dataCheat.GetData<DataBool>();
  // A missing record counts as off and hides the button.
  ExtensionMethods::SafeSetGOstate(buttonCheat, cheat && cheat->Value());
}

void WindowMain::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // The current level may have changed since the window was last shown.
  ShowLevel();
}

// The page stays open below the settings.
void WindowMain::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  // The text is put together in code from a translated word and a name, so it has to be built
  // again for the new language.
  if (message == Message::TranslateAll) ShowLevel();
}

// Levels are looked up under the type Scenes, here as in the other windows.
void WindowMain::ShowLevel() {
  auto* levels = GetDatas<DataLevels>(ReferenceType::Scenes);
  ExtensionMethods::SafeSetText(textLevel,
                                ExtensionMethods::Translate("main_level") + " " + levels->CurrentLevelName());
}

void WindowMain::ToSkins() { BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::Inventory}); }

void WindowMain::ToChest() { BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::Daily}); }

void WindowMain::Describe(engine::Type& type) {
  type.Field("textLevel", &WindowMain::textLevel);
  type.Field("btnSelect", &WindowMain::btnSelect);
  type.Field("btnChest", &WindowMain::btnChest);
  type.Field("btnCC", &WindowMain::btnCC);
  type.Field("btnScores", &WindowMain::btnScores);
  type.Field("dataCheat", &WindowMain::dataCheat);
  type.Field("buttonCheat", &WindowMain::buttonCheat);
}
ENGINE_TYPE(WindowMain)

}  // namespace Morvik::UI::PLIMSK

/*
 * Lists the languages on offer as buttons and sets the one that is picked. AfterShow asks the
 * localizator for the list at each showing and labels one button per entry, making copies where
 * there are too few. langs_ and buttons_ run in parallel, so an index means the same language in
 * both. A pick and the close button both end in a request for the settings page.
 */
#include "screens/start/WindowLanguage.h"

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

// Makes the text key for the name of a language. The special cases have to return first, or they
// would get keys made of their own names.
std::string KeyOfLanguage(DeviceLanguage language) {
  // Two languages that devices have no name for go by those of others.
  if (language == DeviceLanguage::Catalan) return "language_LatAm";
  if (language == DeviceLanguage::Unknown) return "language_Brasilian";
  return "language_" + engine::ToText(language);
}

}  // namespace

void WindowLanguage::Initialize() {
  Window::Initialize();
  UTExtensions::SafeSetComplete(btnClose, this, &WindowLanguage::ToSettings);
}

void WindowLanguage::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  if (!IsPlaying() || !button || !Localizator()) return;
  langs_ = Localizator()->GetAvailableLanguages();
  // The button from the scene is entry 0. With three languages the first showing adds two copies,
  // and later showings use the same three again.
  if (buttons_.empty()) buttons_.push_back(button);
  for (size_t i = 0; i < langs_.size(); i++) {
    if (i == buttons_.size()) buttons_.push_back(engine::Instantiate(button, button->transform->Parent()));
    ExtensionMethods::SafeSetText(buttons_[i]->object->GetBelow<engine::TextGraphic>(true),
                                  ExtensionMethods::Translate(KeyOfLanguage(langs_[i])));
    buttons_[i]->clicked.RemoveAll(this);  // its click sound stays
    // Holds the index, not the language: Pick looks it up in langs_ as the last showing filled it.
    buttons_[i]->clicked.Add(this, [this, i] { Pick(i); });
  }
}

void WindowLanguage::Pick(size_t index) {
  if (index >= langs_.size()) return;
  Localizator()->SetSystemLanguage(langs_[index]);
  ToSettings();
}

void WindowLanguage::ToSettings() {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Settings});
}

void WindowLanguage::Describe(engine::Type& type) {
  type.Field("button", &WindowLanguage::button);
  type.Field("btnClose", &WindowLanguage::btnClose);
}
ENGINE_TYPE(WindowLanguage)

}  // namespace Morvik

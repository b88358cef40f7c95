#include "screens/start/NameField.h"

#include "data/values/DataString.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/widgets/TextInput.h"
#include "online/players/PlayerNames.h"

namespace Morvik {

void NameField::WhenCreated() { input->ended.Add(this, &NameField::Keep); }

void NameField::WhenEnabled() {
  if (auto* record = login.GetData<DataString>()) input->SetText(PlayerNames::Shown(record->Value()));
  known_ = input->Text();
  if (startsFocused) input->SetFocused(true);
}

void NameField::WhenDisabled() {
  if (input) Keep(input->Text());
}

void NameField::Keep(const std::string& typed) {
  if (std::exchange(known_, typed) == typed) return;
  const std::string name = engine::Text::Trim(typed);
  auto* record = login.GetData<DataString>();
  if (record && !name.empty() && name != record->Value()) record->Set(name);
}

void NameField::Describe(engine::Type& type) {
  type.Field("input", &NameField::input);
  type.Field("login", &NameField::login);
  type.Field("startsFocused", &NameField::startsFocused);
}
ENGINE_TYPE(NameField)

}  // namespace Morvik

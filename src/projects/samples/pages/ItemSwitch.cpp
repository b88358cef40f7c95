#include "projects/samples/pages/ItemSwitch.h"

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "data/values/DataBool.h"
#include "engine/objects/Type.h"
#include "ui/controls/UIToggle.h"
#include "ui/texts/LocalizatorRichText.h"

namespace Morvik::Samples {

void ItemSwitch::Initialize(const Params& parameters) {
  auto* record = parameters.Get<DataBool>();
  if (!record) return;  // only a refresh
  const std::string key = record->Reference()->GetString({"name"});
  object->Get<UIToggle>()->dataBoolId = record->ReferenceId();
  object->Get<LocalizatorRichText>()->labels.at(0).key = key;
  // One without a name is the game's own note, and no choice of the player.
  object->SetActive(ExtensionMethods::Translate(key) != key);
}

ENGINE_TYPE(ItemSwitch)

}  // namespace Morvik::Samples

/*
 * Keeps a label filled with the translated name of the current level.
 */
#include "projects/minor/pellock/screens/RoadHint.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/DataLevels.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik::UI::PELLOCK {

void RoadHint::WhenStarted() {
  // Without this, Reaction would not hear of the messages that refresh the label.
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  Show();
}

void RoadHint::Reaction(Message message, const Params&) {
  // A new page may come with another road, and a new language changes the text of the same one.
  if (message == Message::SetPage || message == Message::TranslateAll) Show();
}

void RoadHint::Show() {
  auto* levels = ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes);
  DataLevel* road = levels ? levels->CurrentLevel() : nullptr;
  if (!road) return;
  ExtensionMethods::SafeSetText(text, ExtensionMethods::Translate(road->Reference()->Name()));
}

void RoadHint::Describe(engine::Type& type) { type.Field("text", &RoadHint::text); }
ENGINE_TYPE(RoadHint)

}  // namespace Morvik::UI::PELLOCK

/*
 * A list entry that shows the order number of its level and, when its button completes, passes
 * that number to SetLevel and asks the UI for the hangar.
 */
#include "projects/traffic/screens/hub/ItemLevelTraffic.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/levels/DataLevels.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/pages/Page.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemLevelTraffic::WhenStarted() {
  UTExtensions::SafeSetComplete(button, this, &ItemLevelTraffic::OnClick);
}

void ItemLevelTraffic::Initialize(const Params& parameters) {
  if (auto* level = parameters.Get<DataLevel>()) dataLevel_ = level;
  // Until a first level has come there is nothing to show, and the object's name and text stay as
  // they are.
  if (!dataLevel_) return;
  object->name = dataLevel_->ReferenceId();
  ExtensionMethods::SafeSetText(text, std::to_string(dataLevel_->Reference()->Order()));
}

void ItemLevelTraffic::OnClick() {
  auto* levels = GetDatas<DataLevels>(ReferenceType::Scenes);
  if (!levels || !dataLevel_) return;
  // Set before the message goes out, so that whatever answers ToHangar already finds the chosen
  // level.
  levels->SetLevel(dataLevel_->Reference()->Order());
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base});
}

void ItemLevelTraffic::Describe(engine::Type& type) {
  type.Field("text", &ItemLevelTraffic::text);
  type.Field("button", &ItemLevelTraffic::button);
}
ENGINE_TYPE(ItemLevelTraffic)

}  // namespace Morvik

/*
 * Fills one list item from a DataCube and passes changes of the toggle back through SetUse, which
 * also sends the record. Without a record Initialize leaves the item as it was.
 */
#include "projects/minor/craft/screens/ItemCube.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Toggle.h"
#include "engine/ui/widgets/ToggleGroup.h"
#include "projects/minor/craft/data/DataCube.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

UIItemType ItemCube::ItemType() { return UIItemType::ItemCube; }

void ItemCube::Initialize(const Params& parameters) {
  dataCube_ = parameters.Get<DataCube>();
  if (!dataCube_) return;
  if (toggle) {
    // The value is set before the handler is added, so showing the stored state does not come back
    // through OnToogle.
    toggle->SetValue(dataCube_->Used());
    toggle->changed.Add(this, &ItemCube::OnToogle);
    toggle->SetGroup(parameters.Get<engine::ToggleGroup>());
  }
  if (number) number->SetText(std::to_string(parameters.Get<int32_t>()));
  UpdateInfo();
}

// Reads dataCube_ unchecked, so it may run only after Initialize has received a record.
void ItemCube::UpdateInfo() {
  if (title) title->SetText(ExtensionMethods::Translate(dataCube_->Reference()->Name()));
  // Without an icon no sprite is loaded, and a failed load keeps the present picture.
  auto* sprite = icon ? ResourcesLoader()->Load<engine::Sprite>(dataCube_->Reference()->Icon()) : nullptr;
  if (sprite) icon->SetSprite(sprite);
}

void ItemCube::OnToogle(bool value) { dataCube_->SetUse(value); }

void ItemCube::Describe(engine::Type& type) {
  type.Field("title", &ItemCube::title);
  type.Field("icon", &ItemCube::icon);
  type.Field("toggle", &ItemCube::toggle);
  type.Field("number", &ItemCube::number);
}
ENGINE_TYPE(ItemCube)

}  // namespace Morvik

#include "projects/minor/plimsk/screens/ItemSkinPlimsk.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/minor/plimsk/data/DataUnitPlimsk.h"

namespace Morvik::UI {

void ItemSkinPlimsk::Initialize(const Params& parameters) {
  unit_ = parameters.Get<DataUnitPlimsk>();
  ExtensionMethods::SafeSetText(title, ExtensionMethods::Translate(unit_->Reference()->Name()));
  ExtensionMethods::SafeSetSprite(icon, unit_->Reference()->Icon());
}

void ItemSkinPlimsk::Describe(engine::Type& type) {
  type.Field("title", &ItemSkinPlimsk::title);
  type.Field("icon", &ItemSkinPlimsk::icon);
}
ENGINE_TYPE(ItemSkinPlimsk)

}  // namespace Morvik::UI

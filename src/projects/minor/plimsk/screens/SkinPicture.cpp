/*
 * Keeps an image in step with the current skin. It subscribes to the skin collection at the start
 * and draws once itself, since the event only reports later changes.
 */
#include "projects/minor/plimsk/screens/SkinPicture.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "projects/minor/plimsk/data/DataUnitPlimsk.h"

namespace Morvik::UI {

void SkinPicture::WhenStarted() {
  ExtensionsBase::GetDatas<DataUnitsPlimsk>(ReferenceType::Units)
      ->OnChangedCollection.Add(this, &SkinPicture::Show);
  Show();
}

void SkinPicture::Show() {
  DataUnitPlimsk* skin = ExtensionsBase::GetDatas<DataUnitsPlimsk>(ReferenceType::Units)->Current();
  // With no current skin the image keeps the sprite it has.
  if (skin) ExtensionMethods::SafeSetSprite(object->Get<engine::Image>(), skin->Reference()->Icon());
}

ENGINE_TYPE(SkinPicture)

}  // namespace Morvik::UI

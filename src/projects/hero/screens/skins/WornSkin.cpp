/*
 * Keeps an image in step with the worn skin. It listens to the collection only while enabled, and
 * the refresh on enabling catches up with changes made in between.
 */
#include "projects/hero/screens/skins/WornSkin.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/screens/HeroScreens.h"

namespace Morvik {

void WornSkin::WhenEnabled() {
  BehaviourBase::WhenEnabled();
  if (DataUnitsHero* skins = HeroScreens::Units()) skins->OnChangedCollection.Add(this, &WornSkin::Refresh);
  Refresh();
}

void WornSkin::WhenDisabled() {
  if (DataUnitsHero* skins = HeroScreens::Units())
    skins->OnChangedCollection.Remove(this, &WornSkin::Refresh);
  BehaviourBase::WhenDisabled();
}

// Without a collection or a worn skin the image keeps the sprite it had.
void WornSkin::Refresh() {
  DataUnitsHero* skins = HeroScreens::Units();
  if (DataUnitHero* skin = skins ? skins->Current() : nullptr)
    ExtensionMethods::SafeSetSprite(object->Get<engine::Image>(), skin->Reference()->GetIcon({""}));
}

ENGINE_TYPE(WornSkin)

}  // namespace Morvik

/*
 * Shows for the chosen skin one of three things, or none: a button to wear it, a note that it is
 * worn, or its name. UpdateItem picks by whether the skin is bought, current and available, and
 * the button makes the kept skin the current one.
 */
#include "projects/hero/screens/skins/ItemLevelSkinInfo.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/screens/HeroScreens.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemLevelSkinInfo::Initialize(const Params& parameters) {
  UTExtensions::SafeSetPress(playButton, this, &ItemLevelSkinInfo::OnPlay);
  UpdateItem(parameters.Get<DataUnitHero>());
}

void ItemLevelSkinInfo::UpdateItem(DataUnitHero* skin) {
  dataUnit_ = skin;
  if (!skin) return;
  // Available without being bought. A bought skin gets the button or the note instead, and one
  // that is neither hides all three.
  const bool isOthers = !skin->Bought() && skin->Available(Payer());
  ExtensionMethods::SafeSetGOstate(playButton, skin->Bought() && !skin->Current());
  ExtensionMethods::SafeSetGOstate(selectedTextPlacer, skin->Bought() && skin->Current());
  ExtensionMethods::SafeSetGOstate(additionalCaptionText, isOthers);
  if (isOthers)
    ExtensionMethods::SafeSetText(additionalCaptionText,
                                  ExtensionMethods::Translate(skin->Reference()->Name()));
}

// UpdateItem turns the button on just for a bought skin that isn't worn, so ownership isn't
// checked again here.
void ItemLevelSkinInfo::OnPlay() {
  HeroScreens::Vibrate(60);
  HeroScreens::Units()->SetCurrent(dataUnit_);
}

void ItemLevelSkinInfo::Describe(engine::Type& type) {
  type.Field("playButton", &ItemLevelSkinInfo::playButton);
  type.Field("additionalCaptionText", &ItemLevelSkinInfo::additionalCaptionText);
  type.Field("selectedTextPlacer", &ItemLevelSkinInfo::selectedTextPlacer);
}
ENGINE_TYPE(ItemLevelSkinInfo)

}  // namespace Morvik

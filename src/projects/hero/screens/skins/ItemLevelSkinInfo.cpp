#include "projects/hero/screens/skins/ItemLevelSkinInfo.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Text.h"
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
  ExtensionMethods::SafeSetGOstate(playButton, skin->Bought() && !skin->Current());
  ExtensionMethods::SafeSetGOstate(selectedTextPlacer, skin->Bought() && skin->Current());
  ExtensionMethods::SafeSetGOstate(additionalCaptionText, !skin->Bought());
  if (skin->Bought()) return;
  std::string text = ExtensionMethods::Translate(skin->Reference()->Name());
  if (!skin->Available(Payer()))
    text += "\n" + engine::Text::Format(ExtensionMethods::Translate("skins_locked"),
                                        HeroScreens::Units()->Reference()->Price()->GetAmountString(Payer()));
  ExtensionMethods::SafeSetText(additionalCaptionText, text);
}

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

/*
 * Draws one skin tile and keeps it in step with its DataUnitHero, whose OnChangedItem calls
 * UpdateData. A press sends ItemClick to the UI subscribers, of which each started tile is one, so
 * the frame moves to the chosen tile without the tiles knowing each other. If the skin is
 * available, the press also makes it the current one.
 */
#include "projects/hero/screens/skins/ItemLevelSkin.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/screens/HeroScreens.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemLevelSkin::WhenStarted() {
  UTExtensions::SafeSetPress(skinButton, this, &ItemLevelSkin::OnPress);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void ItemLevelSkin::Initialize(const Params& parameters) {
  // The old skin has to be let go first, or a reused tile would go on being redrawn by changes of
  // a skin it no longer shows.
  if (dataHero_) dataHero_->OnChangedItem.Remove(this, &ItemLevelSkin::UpdateData);
  dataHero_ = parameters.Get<DataUnitHero>();
  if (dataHero_) dataHero_->OnChangedItem.Add(this, &ItemLevelSkin::UpdateData);
  UpdateData();
}

void ItemLevelSkin::UpdateData() {
  ReferenceUnitHero* reference = dataHero_ ? dataHero_->Reference() : nullptr;
  if (!reference) return;
  for (engine::Image* image : {skinIcon.Get(), darkIcon.Get(), spinSwitchImage.Get()})
    ExtensionMethods::SafeSetSprite(image, reference->Icon());
  const bool isAvailable = dataHero_->Available(Payer());
  ExtensionMethods::SafeSetGOstate(usedSkinCheckIcon, dataHero_->Current());
  ExtensionMethods::SafeSetGOstate(lockedBG, !isAvailable);
  // The current skin isn't darkened even when it is not available, though lockedBG stays on.
  ExtensionMethods::SafeSetGOstate(darkIcon, !isAvailable && !dataHero_->Current());
  ExtensionMethods::SafeSetGOstate(shoreImage, !isAvailable);
  // Any redraw also puts out the light of a draw.
  SetSpinImage(false);
}

void ItemLevelSkin::SetSpinImage(bool state) { ExtensionMethods::SafeSetGOstate(spinSwitchImage, state); }

void ItemLevelSkin::Select() {
  HeroScreens::Vibrate(60);
  OnPress();
}

void ItemLevelSkin::OnPress() {
  if (!dataHero_) return;
  ExtensionsBase::Reaction(StaticType::UI, Message::ItemClick, {dataHero_});
  // A locked skin can still be looked at: ItemClick has gone out by now, and just the change of
  // skin depends on this check.
  if (dataHero_->Available(Payer())) {
    HeroScreens::Vibrate(60);
    HeroScreens::Units()->SetCurrent(dataHero_);
  }
  UpdateData();
}

void ItemLevelSkin::Reaction(Message message, const Params& parameters) {
  if (message != Message::ItemClick) return;
  // A click that carries no skin leaves the frame where it is.
  if (auto* chosen = parameters.Get<DataUnitHero>())
    ExtensionMethods::SafeSetGOstate(selectedImage,
                                     dataHero_ && chosen->ReferenceId() == dataHero_->ReferenceId());
}

void ItemLevelSkin::Describe(engine::Type& type) {
  type.Field("skinIcon", &ItemLevelSkin::skinIcon);
  type.Field("darkIcon", &ItemLevelSkin::darkIcon);
  type.Field("shoreImage", &ItemLevelSkin::shoreImage);
  type.Field("selectedImage", &ItemLevelSkin::selectedImage);
  type.Field("spinSwitchImage", &ItemLevelSkin::spinSwitchImage);
  type.Field("lockedBG", &ItemLevelSkin::lockedBG);
  type.Field("usedSkinCheckIcon", &ItemLevelSkin::usedSkinCheckIcon);
  type.Field("skinButton", &ItemLevelSkin::skinButton);
}
ENGINE_TYPE(ItemLevelSkin)

}  // namespace Morvik

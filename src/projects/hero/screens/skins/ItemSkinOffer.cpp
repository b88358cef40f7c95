/*
 * Shows the icon of one skin and, on a press, tells the UI subscribers which skin was chosen.
 * Nothing is bought or put on here: ItemClick goes out with the skin and Page::SkinOffer, and what
 * follows is up to the receivers.
 */
#include "projects/hero/screens/skins/ItemSkinOffer.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "ui/pages/Page.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemSkinOffer::WhenStarted() {
  UTExtensions::SafeSetPress(applySkinButton, this, &ItemSkinOffer::Select);
}

void ItemSkinOffer::Initialize(const Params& parameters) {
  // Moves the subscription from the old skin to the new one; a reused item would otherwise be
  // redrawn by both.
  if (dataUnit_) dataUnit_->OnChangedItem.Remove(this, &ItemSkinOffer::UpdateData);
  dataUnit_ = parameters.Get<DataUnitHero>();
  if (dataUnit_) dataUnit_->OnChangedItem.Add(this, &ItemSkinOffer::UpdateData);
  UpdateData();
}

void ItemSkinOffer::UpdateData() {
  if (dataUnit_ && dataUnit_->Reference())
    ExtensionMethods::SafeSetSprite(skinIcon, dataUnit_->Reference()->Icon());
}

void ItemSkinOffer::Select() {
  if (!dataUnit_) return;
  DebugTools::Log(this, DebugSubject::PROG, "ItemClicked {0}", dataUnit_->Id());
  ExtensionsBase::Reaction(StaticType::UI, Message::ItemClick, {dataUnit_, Page::SkinOffer});
}

void ItemSkinOffer::Describe(engine::Type& type) {
  type.Field("skinIcon", &ItemSkinOffer::skinIcon);
  type.Field("applySkinButton", &ItemSkinOffer::applySkinButton);
}
ENGINE_TYPE(ItemSkinOffer)

}  // namespace Morvik

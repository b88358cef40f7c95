/*
 * Shows a few skins that the player doesn't own and announces the one that is picked. Each showing
 * asks for a new draw of three and replaces the items of the one before.
 */
#include "projects/hero/screens/skins/WindowRentSkins.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/screens/HeroScreens.h"
#include "projects/hero/screens/skins/ItemSkinOffer.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

void WindowRentSkins::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  constexpr size_t offers = 3;
  const auto skins = HeroScreens::Units()->DrawUnowned(offers);
  // Runs before the check for an empty draw, so old offers don't remain when there is nothing new.
  ListItem::DestroyAll(skinOfferItems_);
  if (skins.empty()) return Close();
  for (DataUnitHero* skin : skins)
    skinOfferItems_.push_back(
        ExtensionMethods::Create<ItemSkinOffer>(UIItemType::ItemSkinInformer, skinsOfferPlacer, {skin}));
}

void WindowRentSkins::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  // ItemClick is shared by many items; the page tells an offer from the rest, and clicks that come
  // while the window is off screen are dropped.
  if (message != Message::ItemClick || parameters.Get<Page>() != Page::SkinOffer || !onScreen) return;
  Event(Message::RentSkin, {parameters.Get<DataUnitHero>()});
  Close();
}

void WindowRentSkins::Describe(engine::Type& type) {
  type.Field("skinsOfferPlacer", &WindowRentSkins::skinsOfferPlacer);
}
ENGINE_TYPE(WindowRentSkins)

}  // namespace Morvik

/*
 * Builds a row of skin items and a panel that describes the selected one. The first showing
 * creates the items; each showing sorts the records, finds the place of the worn skin and selects
 * it. A click comes back through Reaction, which stores the skin and its place, scrolls to its
 * item and refreshes the panel. Places are indexes into the sorted records, so sorting has to come
 * before any lookup of a place.
 */
#include "projects/hero/screens/skins/WindowLevelSkins.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/LayoutSize.h"
#include "engine/ui/widgets/ToggleGroup.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/screens/HeroScreens.h"
#include "projects/hero/screens/skins/ItemLevelSkin.h"
#include "projects/hero/screens/skins/ItemLevelSkinInfo.h"
#include "ui/lists/DragSnapper.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

void WindowLevelSkins::AfterShow(const Params& parameters) {
  WindowGallery::AfterShow(parameters);
  DataUnitsHero* units = HeroScreens::Units();
  if (!units) return;
  // The items outlive a single showing. The subscription sits in the same block, so that later
  // showings don't add it again.
  if (skins_.empty()) {
    for (DataUnitHero* unit : units->ItemsOf<DataUnitHero>())
      skins_.set(unit->Id(), ExtensionMethods::Create<ItemLevelSkin>(UIItemType::ItemLevelSkin, skinsPlacer,
                                                                     {unit, skinsToggleGroup.Get()}));
    units->OnChangedCollection.Add(this, &WindowLevelSkins::UpdateInfo);
  }
  UpdateItemsOrders();
  if (DataUnitHero* worn = units->Current()) {
    SetupCurrentSkin(worn);
    if (dragger) {
      dragger->SetItemCount(Count());
      dragger->SetItem(currentItem);
    }
    SelectAt(currentItem);
  }
}

// Sorts the shared collection itself, not a copy, then gives each item the sibling index of its
// record: the record at index 2 puts its item third.
void WindowLevelSkins::UpdateItemsOrders() {
  DataUnitsHero* units = HeroScreens::Units();
  units->SortByAvailability(Payer());
  for (int32_t i = 0; i < std::ssize(units->Items()); i++)
    skins_[units->Items()[i]->Id()]->transform->SetSiblingIndex(i);
}

engine::LayoutSize* WindowLevelSkins::Row() { return skinsPlaceLayoutElement; }

int32_t WindowLevelSkins::Count() { return static_cast<int32_t>(skins_.size()); }

void WindowLevelSkins::SelectAt(int32_t place) {
  skins_[HeroScreens::Units()->Items()[place]->Id()]->Select();
}

void WindowLevelSkins::Reaction(Message message, const Params& parameters) {
  WindowGallery::Reaction(message, parameters);
  auto* skin = parameters.Get<DataUnitHero>();
  if (message != Message::ItemClick || !skin) return;
  SetupCurrentSkin(skin);
  if (const Ref<ItemLevelSkin>* item = skins_.find(skin->Id())) BringIntoView(*item);
  UpdateInfo();
}

// Finds the record by pointer, not by id. A skin that isn't in the collection gets place 0, yet
// stays the selected one.
void WindowLevelSkins::SetupCurrentSkin(DataUnitHero* skin) {
  selectedSkin_ = skin;
  const DataCollection::Records& records = HeroScreens::Units()->Items();
  const auto found = std::ranges::find(records, skin, &Ref<Data>::Get);
  currentItem = found == records.end() ? 0 : static_cast<int32_t>(found - records.begin());
}

// The panel is created once, when first needed, and then only updated; without a placer nothing is
// shown.
void WindowLevelSkins::UpdateInfo() {
  if (skinInformer_) {
    skinInformer_->UpdateItem(selectedSkin_);
  } else if (skinInformerPlacer) {
    skinInformer_ = ExtensionMethods::Create<ItemLevelSkinInfo>(UIItemType::ItemSkinInformer,
                                                                skinInformerPlacer, {selectedSkin_});
  }
}

void WindowLevelSkins::Describe(engine::Type& type) {
  type.Field("skinsPlacer", &WindowLevelSkins::skinsPlacer);
  type.Field("skinInformerPlacer", &WindowLevelSkins::skinInformerPlacer);
  type.Field("skinsToggleGroup", &WindowLevelSkins::skinsToggleGroup);
  type.Field("skinsPlaceLayoutElement", &WindowLevelSkins::skinsPlaceLayoutElement);
}
ENGINE_TYPE(WindowLevelSkins)

}  // namespace Morvik

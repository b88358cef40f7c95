/*
 * Fills a shop window with one item for each permanent bonus whose place is Boosts. Each time the
 * window is shown, the wallet is shown with it, and the items made earlier are refreshed.
 */
#include "projects/merge/screens/shop/WindowShopTycoonDunmarrow.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/bonuses/DataPermanentBonus.h"
#include "engine/objects/Type.h"
#include "projects/merge/screens/shop/ItemShopTycoonDunmarrows.h"
#include "projects/merge/screens/shop/ShopWallet.h"

namespace Morvik {

void WindowShopTycoonDunmarrow::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  ShopWallet::Show();
  UpdateBonuses();
}

// Changes reach the items by themselves, but for another language.
void WindowShopTycoonDunmarrow::UpdateBonuses() {
  for (ItemShopTycoonDunmarrows* item : bonusItems_) item->UpdateItem();
  auto* bonuses = GetDatas<DataPermanentBonuses>(ReferenceType::PermatentBonuses);
  // The items are created only while the list is empty, so a second showing refreshes them and
  // adds no doubles. If the bonuses can't be had yet, the list stays empty and the next showing
  // tries again.
  if (!bonuses || !bonusItems_.empty()) return;
  for (Data* record : bonuses->ItemsSorted()) {
    auto* bonus = As<DataPermanentBonus>(record);
    if (bonus->Reference()->place != BonusPlace::Boosts) continue;
    bonusItems_.push_back(ExtensionMethods::Create<ItemShopTycoonDunmarrows>(
        UIItemType::ItemShopTycoon, othersElementsPlacer, {bonus, Payer()}));
  }
}

void WindowShopTycoonDunmarrow::Describe(engine::Type& type) {
  type.Field("othersElementsPlacer", &WindowShopTycoonDunmarrow::othersElementsPlacer);
}
ENGINE_TYPE(WindowShopTycoonDunmarrow)

}  // namespace Morvik

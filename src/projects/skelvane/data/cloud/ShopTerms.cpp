/*
 * Copies offers, boxes, gifts, rank rewards and leaderboard prizes from the authored records into
 * maps, under the keys by which ShopFunctions looks them up. Gather walks through one kind of
 * record after the other, and GoodsOf brings their prices and rewards into the same form. Nothing
 * here comes from the backend's catalogue.
 */
#include "projects/skelvane/data/cloud/ShopTerms.h"

#include "core/services/ExtensionsBase.h"
#include "economy/boxes/ReferenceLootBoxUniversal.h"
#include "economy/offers/ReferenceActionBase.h"
#include "economy/ranks/ReferenceRank.h"
#include "economy/rewards/ReferenceRewardPlace.h"
#include "economy/rewards/ReferenceRewardPlaceContainer.h"
#include "economy/rewards/claims/ReferenceRewardMessage.h"
#include "online/backend/items/ReferenceSocialNetwork.h"
#include "online/leaderboards/ReferenceTop.h"
#include "projects/skelvane/data/cloud/AuthoredAs.h"

namespace Morvik {

namespace {

// The amount is passed separately for rows that start from their least amount. The resource id is
// filled in even when there is a currency, so a reader must test the currency first, as GrantGoods
// does.
Goods GoodsOf(IPrice* price, double amount) {
  ReferenceName* resource = price->ReferenceResource();
  return {resource ? resource->ShortCode() : "", price->ResourceId(), amount};
}

Goods GoodsOf(IPrice* price) { return GoodsOf(price, price->Amount()); }

// The box's time price gives both the length of the unlocking and the limits between which
// finishing it at once may cost.
ShopTerms::Box TermsOfBox(ReferenceLootBoxUniversal* box) {
  ShopTerms::Box terms{.seconds = static_cast<double>(box->priceTime->Seconds()),
                       .speedUps = box->speedUpCount,
                       .speedUpTime = box->SpeedUpTime(),
                       .cheapestFinish = GoodsOf(box->priceTime, box->priceTime->minAmount),
                       .dearestFinish = box->priceTime->maxAmount,
                       .table = {}};
  // The order of the rows is kept, because the draws of an opening use up its dice in that order.
  for (ReferenceRewardRandom* row : box->rewards->items)
    terms.table.push_back({GoodsOf(row, row->minAmount), row->maxAmount, row->probability, row->count});
  return terms;
}

std::vector<ShopTerms::Prize> PrizesOf(ReferenceTop* top) {
  std::vector<ShopTerms::Prize> prizes;
  auto* table = top->rewards.GetRef<ReferenceRewardPlaceContainer>();
  // A leaderboard without such a table still gets an entry, with no prizes, so PayPlaces keeps its
  // note up to date as well.
  if (!table) return prizes;
  // The last place is never before the first: a row with place 3 and a maxPlace of 0 covers just
  // place 3, and one with 4 and 10 covers 4 to 10.
  for (ReferenceRewardPlace* row : table->rewards->items)
    prizes.push_back({row->place, std::max(row->place, row->maxPlace), GoodsOf(row)});
  return prizes;
}

}  // namespace

ShopTerms ShopTerms::Gather() {
  ShopTerms terms;
  for (ReferenceActionBase* offer : AuthoredAs<ReferenceActionBase>(ReferenceType::Actions))
    terms.offers.set(offer->Id(), {GoodsOf(offer->Price()), GoodsOf(offer->Reward())});
  for (ReferenceLootBoxUniversal* box : AuthoredAs<ReferenceLootBoxUniversal>(ReferenceType::LootBoxes))
    terms.boxes.set(box->Id(), TermsOfBox(box));
  for (ReferenceSocialNetwork* page : AuthoredAs<ReferenceSocialNetwork>(ReferenceType::SocialNetworks)) {
    // A page without a reward has no entry, so OpenLootBox doesn't take it for a social page.
    if (page->Reward()) terms.socialPages.set(page->Id(), GoodsOf(page->Reward()));
  }
  for (ReferenceRewardMessage* gift : AuthoredAs<ReferenceRewardMessage>(ReferenceType::RewardMessages)) {
    // Rewards are added one by one, so a message without any leaves no entry.
    for (IPrice* reward : gift->Message()->Rewards()) terms.gifts[gift->Id()].push_back(GoodsOf(reward));
  }
  // Ranks are keyed by level, not id. If two share a level, their rewards end up in one list and
  // are paid together.
  for (ReferenceRank* rank : AuthoredAs<ReferenceRank>(ReferenceType::Ranks)) {
    for (ReferenceRewardUniversal* reward : rank->rewards->items)
      terms.rankRewards[rank->level].push_back(GoodsOf(reward));
  }
  for (ReferenceTop* top : AuthoredAs<ReferenceTop>(ReferenceType::Tops))
    terms.prizes.set(top->Id(), PrizesOf(top));
  return terms;
}

}  // namespace Morvik

/*
 * Turns the authored records into plain numbers that can be looked up by id, then lets the custom
 * data of the title's catalogue replace some of them. Gather drives it: each price of a record
 * goes through CostOf first, and only afterwards do Override and TermsOfGrade put the catalogue's
 * values on top, so that the catalogue wins. Grades are kept in vectors whose index is the grade's
 * number, so the order of a record's grades must not change on the way.
 */
#include "projects/skelvane/data/cloud/ProgressTerms.h"

#include "core/services/ExtensionsBase.h"
#include "core/values/Clamper.h"
#include "engine/outside/backend/BackendTitle.h"
#include "online/backend/BackendJson.h"
#include "online/backend/items/ItemClass.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/data/characters/ReferenceUnitSkelvane.h"
#include "projects/skelvane/data/cloud/AuthoredAs.h"
#include "projects/skelvane/data/tasks/ReferenceQuestsSkelvane.h"
#include "projects/skelvane/data/workshop/ReferenceWorkshopSlot.h"

namespace Morvik {

namespace {

// Empty for what is no currency of the backend.
std::string CurrencyOf(IPrice* price) {
  ReferenceName* resource = price->ReferenceResource();
  return resource ? resource->ShortCode() : "";
}

// Without `cards` the cost keeps an empty card id and a count of 0, which is the case for slots,
// refills and finishing at once.
ProgressCost CostOf(IPrice* price, IPrice* cards) {
  ProgressCost cost{.currency = CurrencyOf(price), .amount = price->Amount(), .cardId = {}};
  if (cards) {
    cost.cardId = cards->ResourceId();
    cost.cards = cards->Amount();
  }
  return cost;
}

// The same rules as DataUnitSkelvane::SetGrade.
void Override(ProgressCost& cost, const std::string& characterId, Dictionary* data) {
  // The character's own number goes before the shared one: with "cards" at 20 and 35 under his id,
  // he needs 35. With neither it is 0, not the count of the record.
  cost.cards =
      BackendJson::Number(data, characterId).value_or(BackendJson::Number(data, "cards").value_or(0));
  // Without this key the currency and amount of the record stay. With it both are replaced, and a
  // missing amount becomes 0.
  if (data->Contains("priceResource")) {
    cost.currency = BackendJson::Text(data, "priceResource");
    cost.amount = BackendJson::Number(data, "priceAmount").value_or(0);
  }
  // What is set for this character alone comes last, so it also beats the shared values above.
  // Price and cards are separate: either can be given without the other.
  Dictionary* own = BackendJson::Inner(BackendJson::Inner(data, "prices"), characterId);
  if (Dictionary* price = BackendJson::Inner(own, "price")) {
    cost.currency = BackendJson::Text(price, "refId");
    cost.amount = BackendJson::Number(price, "amount").value_or(0);
  }
  if (Dictionary* cards = BackendJson::Inner(own, "priceCards")) {
    cost.cardId = BackendJson::Text(cards, "refId");
    cost.cards = BackendJson::Number(cards, "amount").value_or(0);
  }
}

ProgressTerms::Character TermsOfCharacter(ReferenceUnitSkelvane* unit, const engine::TitleSettings& title) {
  ProgressTerms::Character terms;
  // The item ids stay empty here; the catalogue fills them in below.
  for (ReferenceUnitGradeSkelvane* grade : unit->grades->items)
    terms.grades.push_back({"", CostOf(grade->price, grade->priceCards)});
  for (const engine::CatalogItem& item : title.catalog) {
    // What is no grade item, or has no grade number, ends up with a level of -1 and is skipped.
    Dictionary* data = ItemClass::IsGrade(item.itemClass) ? BackendJson::ObjectIn(item.customData) : nullptr;
    const double level = BackendJson::Number(data, "grade").value_or(-1);
    // Compared as a double, before the cast, so that a number out of range never becomes an index.
    // With five grades, 0 to 4 pass.
    if (level < 0 || level >= static_cast<double>(terms.grades.size())) continue;
    ProgressTerms::CharacterGrade& grade = terms.grades[static_cast<size_t>(level)];
    grade.itemId = item.itemId;
    Override(grade.cost, unit->Id(), data);
  }
  // The time price of grade 0 stands for the upgrades of all grades, with its least amount in
  // place of the usual one.
  ReferencePriceTime* finish = unit->GetGrade(0)->priceTime;
  terms.cheapestFinish = CostOf(finish, nullptr);
  terms.cheapestFinish.amount = finish->minAmount;
  // Energy is always full, so a refill always has its lowest price.
  terms.refill = CostOf(unit->restPrice, nullptr);
  terms.refill.amount = unit->restPrice->minAmount;
  return terms;
}

// `cards` is null for a slot. The catalogue sets the cards of a blueprint, and the price of a slot.
WorkshopGradeTerms TermsOfGrade(ReferenceGrade* grade, IPrice* cards, const engine::CatalogItem* item) {
  WorkshopGradeTerms terms{.cost = CostOf(grade->price, cards),
                           .timeCurrency = CurrencyOf(grade->priceTime),
                           .seconds = static_cast<double>(grade->priceTime->Seconds()),
                           .speedUpShare = grade->speedUpPercentage,
                           .minSpeedUp = grade->minSpeedUpTime,
                           .duration = grade->settings->Get(SettingName::Duration)->current,
                           .capacity = grade->settings->Get(SettingName::Count)->current};
  // The grades are keyed by their level as text, such as "0" or "1".
  Dictionary* all = BackendJson::Inner(item ? BackendJson::ObjectIn(item->customData) : nullptr, "grades");
  // An entry for this grade replaces the record's values as a whole: what it lacks counts as 0. A
  // blueprint's entry with only "time" at 3600 gives 3600 seconds, no cards and no speed-up share.
  // The least speed-up, duration and capacity still come from the record.
  if (Dictionary* data = BackendJson::Inner(all, std::to_string(grade->level))) {
    (cards ? terms.cost.cards : terms.cost.amount) =
        BackendJson::Number(data, cards ? "cards" : "price").value_or(0);
    terms.seconds = BackendJson::Number(data, "time").value_or(0);
    terms.speedUpShare = static_cast<float>(BackendJson::Number(data, "speedUpPercent").value_or(0));
  }
  return terms;
}

// One unit, whatever amount the reward names. A reward without a currency is granted as an item.
CloudGrant OneOf(IPrice* reward) {
  CloudGrant grant;
  if (const std::string currency = CurrencyOf(reward); !currency.empty()) {
    grant.currencies.set(currency, 1);
  } else {
    grant.items.set(reward->ResourceId(), 1);
  }
  return grant;
}

}  // namespace

ProgressTerms ProgressTerms::Gather(const engine::TitleSettings& title) {
  ProgressTerms terms;
  for (ReferenceUnitSkelvane* unit : AuthoredAs<ReferenceUnitSkelvane>(ReferenceType::Units))
    terms.characters.set(unit->Id(), TermsOfCharacter(unit, title));
  for (ReferenceAbility* item : AuthoredAs<ReferenceAbility>(ReferenceType::Abilities)) {
    // Only abilities of this type are blueprints of the workshop.
    if (item->abilityType != AbilityType::Item) continue;
    // An entry comes into being with its first grade, so an item without grades has none.
    // WorkshopBook relies on that: it clamps levels to the last grade and needs at least one. The
    // same holds for the slots.
    for (ReferenceAbilityGrade* grade : item->Grades()->items)
      terms.items[item->Id()].push_back(TermsOfGrade(grade, grade->priceCards, title.FindItem(item->Id())));
  }
  for (ReferenceWorkshopSlot* slot : AuthoredAs<ReferenceWorkshopSlot>(ReferenceType::Workshop)) {
    for (ReferenceWorkshopSlotGrade* grade : slot->grades->items)
      terms.slots[slot->Id()].push_back(TermsOfGrade(grade, nullptr, title.FindItem(slot->Id())));
  }
  for (ReferenceQuestWithDifficulty* task : AuthoredAs<ReferenceQuestWithDifficulty>(ReferenceType::Quests)) {
    for (ReferenceQuestDifficulty* row : task->difficulties) {
      // The first row with a reward settles its difficulty; later rows of the same difficulty
      // change nothing.
      if (row->reward && !terms.taskRewards.contains(row->difficulty))
        terms.taskRewards.set(row->difficulty, OneOf(row->reward));
    }
  }
  return terms;
}

}  // namespace Morvik

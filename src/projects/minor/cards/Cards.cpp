/*
 * Reads and writes the records of a card game: cards, the slots they lie in, and the player's
 * cards. Each Keys lets its base class go first and then adds its own values. The container
 * answers for the slots itself and leaves other types to its base.
 */
#include "projects/minor/cards/Cards.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "projects/merge/data/board/ReferenceSlots.h"

namespace Morvik {

void ReferenceCard::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  // The record calls it "value", while the type registers the field as "cardValue".
  keys("value", cardValue);
}

void ReferenceCard::Describe(engine::Type& type) {
  type.Stored("suit", &ReferenceCard::suit);
  type.Field("cardValue", &ReferenceCard::cardValue);
}
ENGINE_TYPE(ReferenceCard)
ENGINE_TYPE(ReferenceCards)

void ReferenceCardSlot::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  // It used to stand under "id", over the id of the record.
  if (keys.IsReading() && !keys.dictionary->Find("slotId")) {
    // A record with only an "id" of 7 gives slot 7. Writing puts it under "slotId", which is then
    // preferred at the next reading.
    slotId = static_cast<int32_t>(keys.dictionary->Get<int64_t>("id"));
  } else {
    keys("slotId", slotId);
  }
}

void ReferenceCardSlot::Describe(engine::Type& type) {
  type.Stored("isHouse", &ReferenceCardSlot::isHouse);
  type.Field("slotId", &ReferenceCardSlot::slotId);
}
ENGINE_TYPE(ReferenceCardSlot)
ENGINE_TYPE(ReferenceCardsSlots)

ReferenceCollection* ReferencesContainerCards::DoGetRefs(ReferenceType type) {
  return type == ReferenceType::CardSlots ? slots : ReferencesContainerBase::DoGetRefs(type);
}

void ReferencesContainerCards::Describe(engine::Type& type) {
  type.Field("cards", &ReferencesContainerCards::cards);
  type.Field("slots", &ReferencesContainerCards::slots);
}
ENGINE_TYPE(ReferencesContainerCards)

void DataCard::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("isOpen", isOpen);
}

DataCard* DataCards::Random() {
  // A random pick needs at least one item, so an empty collection is answered before.
  return Items().empty() ? nullptr : As<DataCard>(ExtensionMethods::GetAtRandom(Items()).Get());
}

ENGINE_TYPE(ProfileCards)

}  // namespace Morvik

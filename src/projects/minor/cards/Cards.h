#pragma once

#include "core/services/BehaviourBase.h"
#include "data/containers/ReferencesContainerBase.h"
#include "data/records/DataCollectionOf.h"
#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"

namespace Morvik {

class ReferenceSlots;

// The beginning of a game of cards: its records, without rules.

class ReferenceCard : public Reference {
 public:
  int32_t suit = 0;  // 0 and 1 have one colour, the others the other
  int32_t cardValue = 1;

  int32_t Suit() const { return suit; }
  void SetSuit(int32_t value) { suit = value; }
  int32_t CardValue() const { return cardValue; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceCards : public ReferenceCollectionOf<ReferenceCard, ReferenceType::Cards> {};

// A place where cards can lie.
class ReferenceCardSlot : public Reference {
 public:
  bool isHouse = false;
  int32_t slotId = 0;

  bool IsHouse() const { return isHouse; }
  void SetIsHouse(bool value) { isHouse = value; }
  int32_t SlotId() const { return slotId; }
  void SetSlotId(int32_t value) { slotId = value; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceCardsSlots : public ReferenceCollectionOf<ReferenceCardSlot, ReferenceType::CardSlots> {};

class ReferencesContainerCards : public ReferencesContainerBase {
 public:
  Ref<ReferenceCards> cards;
  Ref<ReferenceSlots> slots;  // those of the merge game; they serve as the slots of the cards

  ReferenceCollection* DoGetRefs(ReferenceType type) override;

  static void Describe(engine::Type& type);
};

// A card of the player. Only whether it lies face up is saved.
class DataCard : public Data {
 public:
  bool isOpen = false;
  bool inHouse = false;
  bool inDeck = false;
  bool isOnTop = false;  // of its column
  int32_t numberInColmn = 0;

  ReferenceCard* Reference() override { return As<ReferenceCard>(Data::Reference()); }
  // True for the first two suits, from when the record was made until the next start.
  bool Color() const { return color_; }

 protected:
  void SetDefaults() override { color_ = Reference()->suit < 2; }
  void Keys(RecordKeys& keys) override;

 private:
  bool color_ = false;
};

class DataCards : public DataCollectionOf<DataCard, ReferenceType::Cards> {
 public:
  // Any of them, or none if there is none.
  DataCard* Random();
};

// Keeps no records yet.
class ProfileCards : public BehaviourBase {};

}  // namespace Morvik

/*
 * Checks the records of a card game: cards and slots are written out and read back, and the
 * catalogue is asked for its lists by type. Read turns JSON text into a fresh record, as loading
 * from a file would.
 */
#include "projects/minor/cards/Cards.h"

#include <gtest/gtest.h>

#include "data/files/JsonHelper.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "projects/merge/data/board/ReferenceSlots.h"

namespace Morvik {

namespace {

class Cards : public testing::Test {
 protected:
  template <class T>
  static T* Read(const std::string& text) {
    auto* record = New<T>();
    record->Deserealize(JsonHelper::FromJSON(text));
    return record;
  }

  engine::Client client;
};

TEST_F(Cards, ThePlayersCardKeepsWhetherItIsOpenAndKnowsItsColour) {
  for (int32_t suit = 0; suit < 4; suit++) {
    auto* reference = New<ReferenceCard>();
    reference->id = "cards.ace";
    reference->suit = suit;
    auto* data = Data::Fresh<DataCard>(reference);
    // Suits 0 and 1 give true, 2 and 3 give false.
    EXPECT_EQ(data->Color(), suit < 2) << suit;
    data->isOpen = data->inDeck = true;
    auto* loaded = Data::Stored<DataCard>(data->Serialize(), reference);
    EXPECT_TRUE(loaded->isOpen);
    // Only isOpen is stored. inDeck was true as well and comes back false.
    EXPECT_FALSE(loaded->inDeck);
  }
}

TEST_F(Cards, ASlotKeepsItsIdBesideItsNumber) {
  auto* slot = New<ReferenceCardSlot>();
  slot->id = "slots.first";
  slot->slotId = 7;
  slot->isHouse = true;
  // Goes through real JSON text, where the text id and the slot number must not overwrite each
  // other.
  auto* loaded = Read<ReferenceCardSlot>(JsonHelper::ToJSON(slot->Serialize()));
  EXPECT_EQ(loaded->Id(), "slots.first");
  EXPECT_EQ(loaded->SlotId(), 7);
  EXPECT_TRUE(loaded->IsHouse());
  // A number under "id" is taken as the slot number.
  EXPECT_EQ(Read<ReferenceCardSlot>(R"({"id": 3, "isHouse": false})")->SlotId(), 3);
}

TEST_F(Cards, TheCatalogueServesTheSlotsOfTheMergeGame) {
  auto* catalogue = engine::SceneObject::Create("Catalogue")->Add<ReferencesContainerCards>();
  catalogue->cards = New<ReferenceCards>();
  catalogue->slots = New<ReferenceSlots>();
  EXPECT_EQ(catalogue->DoGetRefs(ReferenceType::CardSlots), catalogue->slots);
  EXPECT_EQ(catalogue->DoGetRefs(ReferenceType::Cards), catalogue->cards);
}

}  // namespace

}  // namespace Morvik

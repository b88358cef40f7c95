/*
 * Checks the catalogue side of the data: how collections find, sort, clone and read references,
 * how single references come back from their stored form, and how getters and the container lead
 * to them. Small collections are built by hand with LongWith() under a bare engine client; tests
 * that need the real catalogue or the player's records start a TestClient or Player. Errors that a
 * call is meant to log are announced beforehand with ExpectedError.
 */
#include "data/containers/ReferencesContainerCollectionBase.h"
#include "data/levels/ReferenceScene.h"
#include "data/references/ReferenceCollectionUniversal.h"
#include "data/values/DataBool.h"
#include "economy/resources/ReferenceResources.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "tests/data/Player.h"

namespace Morvik {

namespace {

using engine::ExpectedError;
using testing::ElementsAre;

std::vector<std::string> IdsOf(const ReferenceCollection::References& records) {
  std::vector<std::string> ids;
  for (IReference* record : records) ids.push_back(record->Id());
  return ids;
}

ReferenceLong* LongWith(const std::string& id, int64_t order) {
  auto* record = New<ReferenceLong>();
  record->id = id;
  record->order = order;
  return record;
}

TEST(ReferenceCollection, FindsSortsAndRemoves) {
  engine::Client client;
  auto* longs = New<ReferenceLongs>();
  longs->items = {LongWith("b", 2), LongWith("a", 1), LongWith("b", 0)};
  // Of several records with one id the last is found, here the one with order 0.
  EXPECT_EQ(longs->GetRef<ReferenceLong>("b"), longs->items[2]);
  EXPECT_EQ(longs->items[0]->Type(), ReferenceType::Longs);
  EXPECT_THROW(longs->GetRef<ReferenceBool>("a"), engine::InvalidCast);
  EXPECT_THAT(IdsOf(longs->ItemsSorted()), ElementsAre("b", "a", "b"));
  // Removes only the record that a search would find, the last b. The earlier one stays and is
  // found from then on.
  longs->Remove("b");
  EXPECT_THAT(IdsOf(longs->Items()), ElementsAre("b", "a"));
  EXPECT_THROW(longs->RemoveAt(2), std::out_of_range);
  // The type is checked before anything is replaced, so the two old records are still there after
  // the throw.
  EXPECT_THROW(longs->Save({New<ReferenceBool>()}), engine::InvalidCast);
  EXPECT_EQ(longs->items.size(), 2u);
  EXPECT_EQ(longs->Find("b"), longs->items[0].Get());
  longs->Save({LongWith("x", 0), LongWith("y", 0)});
  EXPECT_EQ(longs->Find("y"), longs->items[1].Get());
  EXPECT_EQ(longs->Find("a"), nullptr);
  // GetRef() logs a missing id, whereas Find() above returns null quietly.
  ExpectedError error("Can't find resource: 'c'");
  EXPECT_EQ(longs->GetRef<ReferenceLong>("c"), nullptr);
}

TEST(ReferenceCollection, ACloneFindsItsOwnRecords) {
  Player player;
  auto* resources = ExtensionsBase::GetRefs<ReferenceResources>(ReferenceType::Resources);
  resources->defaultFilter = {"resources.soft"};
  // The clone starts empty and reads the text of the original, so each record is reported as added
  // once.
  ExpectedError errors("Add reference: resources.", static_cast<int32_t>(resources->items.size()));
  ReferenceResources* clone = resources->Clone();
  auto* soft = clone->GetRef<ReferenceResource>("resources.soft");
  EXPECT_NE(soft, resources->Find("resources.soft"));
  // The copied reference is another object but leads to the same record of the player, because the
  // link goes by id.
  EXPECT_EQ(soft->Data(), player.Resource("resources.soft"));
  EXPECT_EQ(clone->defaultFilter, resources->defaultFilter);

  // Known records read in place.
  resources->GetRef<ReferenceResource>("resources.soft")->defaultValue = 9;
  // soft was fetched before this call and still shows the new 9, so reading fills known records
  // instead of replacing them.
  clone->Deserealize(ThroughText(resources->Serialize()));
  EXPECT_EQ(soft->defaultValue, 9);
  EXPECT_EQ(JsonHelper::ToJSON(clone->Serialize()), JsonHelper::ToJSON(resources->Serialize()));
}

TEST(ReferenceCollection, ACloneKeepsRecordsThatShareAnId) {
  engine::Client client;
  auto* longs = New<ReferenceLongs>();
  // Empty and repeated ids. Matching by id while cloning would fold these four into two.
  longs->items = {LongWith("", 0), LongWith("a", 1), LongWith("", 2), LongWith("a", 3)};
  ExpectedError errors("Add reference: ", 4);
  ReferenceCollection* clone = longs->Clone();
  EXPECT_EQ(JsonHelper::ToJSON(clone->Serialize()), JsonHelper::ToJSON(longs->Serialize()));
  EXPECT_EQ(clone->Find("a")->Order(), 3);
}

TEST(ReferenceCollection, AnEmptyUniversalOneCanMakeNoRecord) {
  engine::Client client;
  auto* mixed = New<ReferenceCollectionUniversal>();
  // The collection takes the type of a new record from those it holds, so an empty one has nothing
  // to go by and the update is dropped with an error.
  ExpectedError error("can't make a record");
  mixed->Update(LongWith("a", 0)->Serialize());
  EXPECT_TRUE(mixed->items.empty());
  mixed->items = {New<ReferenceBool>(), LongWith("a", 0)};
  // The last item decides: a ReferenceLong stands after the ReferenceBool, and the new id is its
  // type name in lower case.
  EXPECT_EQ(mixed->NewItem()->Get<std::string>("id"), "morvik.referencelong");
}

TEST(ReferenceBase, MissingKeysAreZeroAndNoDictionaryIsNoChange) {
  engine::Client client;
  ReferenceLong* record = LongWith("Longs.A", 4);
  record->icon = "Coin";
  // Null means that nothing was read and keeps all fields, while the empty dictionary further down
  // sets the absent ones to empty or zero.
  record->Deserealize(nullptr);
  // The text key is made of id and suffix in lower case; the icon name keeps its case and joins
  // its parts with underscores.
  EXPECT_EQ(record->GetString({"Name"}), "longs.a.name");
  EXPECT_EQ(record->GetIcon({"slot", "lock"}), "Coin_slot_lock");
  record->Deserealize(New<Dictionary>());
  EXPECT_EQ(record->Id(), "");
  EXPECT_EQ(record->Order(), 0);
  EXPECT_FALSE(record->Draw());
}

TEST(ReferenceScene, ComesBackFromItsText) {
  engine::Client client;
  auto* scene = New<ReferenceScene>();
  scene->mapType = MapType::Battle;
  scene->leftTopPoint = {1.5f, 0, -2};
  scene->levelsCount = 3;
  // Read back through the interface, which shows that its getters return the stored fields.
  IMapEntity* map = New<ReferenceScene>(ThroughText(scene->Serialize()));
  EXPECT_EQ(map->MapType(), MapType::Battle);
  EXPECT_EQ(map->LeftTopPoint(), scene->leftTopPoint);
  EXPECT_EQ(map->LevelsCount(), 3);
  EXPECT_EQ(map->Location(), "iMoscow");
}

TEST(ReferenceLevels, NumberWhatIsAdded) {
  Player player;
  auto* levels = ExtensionsBase::GetRefs<ReferenceLevels>(ReferenceType::Scenes);
  Dictionary* stored = JsonHelper::FromJSON(R"({"id": "new", "order": 12})");
  // Read on its own, a level takes its prefab from its stored order.
  EXPECT_EQ(New<ReferenceLevel>(stored)->prefab, "Prefabs/Stages/stages.12");
  ExpectedError error("Add reference: levels.30");
  levels->Update(stored);
  // Added to a collection, it is numbered by its place instead: after levels.0 to levels.29 it
  // becomes levels.30, and both the stored id and the order 12 are overridden.
  EXPECT_EQ(levels->GetRef<ReferenceLevel>("levels.30")->order, 30);
}

TEST(ReferenceLevel, ReadingSetsItsRewardByItsOrder) {
  engine::Client client;
  auto* level = New<ReferenceLevel>(JsonHelper::FromJSON(R"({"id": "levels.0", "order": 0})"));
  EXPECT_EQ(level->Reward()->amount, 100);
  level->order = 100;
  // Won't last: reading a level sets up its reward afresh from the order, so amount, id and
  // resource all follow the level and the money comes back.
  level->Reward()->SetResourceId("resources.soft");
  level->Deserealize(ThroughText(level->Serialize()));
  EXPECT_EQ(level->Reward()->amount, 270);
  EXPECT_EQ(level->Reward()->Id(), "levels.0.reward");
  EXPECT_EQ(level->Reward()->resource.referenceId, "resources.money");
}

TEST(ReferenceGetter, FindsBothSidesOnceTheyAreThere) {
  TestClient client;
  ReferenceGetter sound(ReferenceType::Bools, "bools.settings.sound");
  sound.debug = true;
  engine::LogRecorder log;
  EXPECT_TRUE(sound.GetRef<ReferenceBool>()->defaultValue);
  // The catalogue is there as soon as the client is made, but the player's record only after some
  // frames. The getter must not remember this null, or it would never find the record later.
  EXPECT_EQ(sound.Data(), nullptr);
  client.Run(0.5);
  // Asking for data of the wrong class gives null, while the same mistake with a reference throws,
  // as the GetRef() below shows.
  EXPECT_EQ(sound.GetData<DataLong>(), nullptr);
  sound.GetData<DataBool>()->Set(false);
  EXPECT_EQ(log.Count("Data Bools => bools.settings.sound is used!"), 2);
  EXPECT_EQ(log.Count("Data Bools => bools.settings.sound is changed!"), 1);
  EXPECT_THROW(ExtensionsBase::GetRef<ReferenceLong>(ReferenceType::Bools, sound.referenceId),
               engine::InvalidCast);

  // A type without a collection gives null and one trace instead of failing.
  EXPECT_EQ(ReferenceGetter(ReferenceType::Farm, "farm").Data(), nullptr);
  EXPECT_EQ(log.Count("Data collection of 'Farm' is null"), 1);
}

TEST(ReferencesContainer, ServesFromHoldersAfterAConversion) {
  TestClient client;
  auto* plain = As<ReferencesContainerBase>(BehaviourBase::ReferencesContainer());
  ExpectedError converted("Converted: 6");
  // Moves the six collections into holders on the same scene object. They are handed over, not
  // copied, so the pointer compared below is still plain->longs.
  plain->ConvertToContainerCollection();
  auto* container = plain->object->Get<ReferencesContainerCollectionBase>();
  // An empty holder in front must be reported by its index and skipped, without ending the search
  // for those behind it.
  container->collections.insert(container->collections.begin(), nullptr);
  ExpectedError missing("collection is null!! 0");
  EXPECT_EQ(container->GetRefs<ReferenceLongs>(ReferenceType::Longs), plain->longs);
  // The holder exists but has another class, which gives null here and no exception.
  EXPECT_EQ(container->GetRefs<ReferenceLongs>(ReferenceType::Bools), nullptr);
  EXPECT_EQ(container->GetRefs<ReferenceCollection>(ReferenceType::Farm), nullptr);
}

}  // namespace

}  // namespace Morvik

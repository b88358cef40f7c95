/*
 * Keeps the quests in one typed list for each kind while the base collection deals with a single
 * list. Items() joins the typed lists for reading, and Save() sorts a joined list back into four
 * of them by class. CreateItem() picks the class from the stored kind, and NewItem() makes the
 * data for one more quest out of the last.
 */
#include "economy/quests/ReferenceQuests.h"

#include "engine/objects/Log.h"
#include "engine/objects/Text.h"

namespace Morvik {

namespace {

template <class Quest>
void TakeKind(const ReferenceCollection::References& list, std::vector<Ref<Quest>>& kind) {
  kind.clear();
  for (IReference* item : list) {
    // An item of another class is passed over, so each call picks just its own kind out of the
    // mixed list.
    if (Quest* quest = As<Quest>(item)) kind.push_back(quest);
  }
}

}  // namespace

ReferenceCollection::References& ReferenceQuests::Items() {
  std::vector<Ref<ReferenceQuest>> all;
  const auto join = [&](const auto&... lists) { (all.insert(all.end(), lists.begin(), lists.end()), ...); };
  // This order decides the positions in the joined list, and so which quest NewItem() copies.
  join(itemsAds, itemsRating, itemsLong, itemsRank, itemsResource, itemsMerge);
  return Convert(all);
}

void ReferenceQuests::Save(const References& list) {
  TakeKind(list, itemsAds);
  TakeKind(list, itemsRating);
  TakeKind(list, itemsLong);
  TakeKind(list, itemsRank);
  ForgetView();
}

IReference* ReferenceQuests::CreateItem(Dictionary* dictionary) {
  engine::Log::Info("Create quest: " + dictionary->Get<std::string>("id"));
  const std::string kind = dictionary->Get<std::string>("questType");
  if (kind == "quest.ads") return New<ReferenceQuestAds>(dictionary);
  if (kind == "quest.rating") return New<ReferenceQuestRating>(dictionary);
  if (kind == "quest.long") return New<ReferenceQuestLong>(dictionary);
  if (kind == "quest.rank") return New<ReferenceQuestRank>(dictionary);
  return nullptr;
}

Dictionary* ReferenceQuests::NewItem() {
  const References& items = Items();
  // There must be at least one quest, as the last one is the template. Keys that aren't set below
  // keep its values.
  Dictionary* item = items.at(items.size() - 1)->Serialize();
  // The count before the new quest is added: 7 quests give "07", hence "quests.unit007" and
  // "units.ship007".
  const std::string number = engine::Text::Format("{0:d2}", static_cast<int64_t>(items.size()));
  item->Set("id", "quests.unit0" + number);
  item->Set("unitId", "units.ship0" + number);
  item->Set("name", "quests.unit0" + number + ".name");
  return item;
}

void ReferenceQuests::Describe(engine::Type& type) {
  type.Field("itemsAds", &ReferenceQuests::itemsAds);
  type.Field("itemsRating", &ReferenceQuests::itemsRating);
  type.Field("itemsLong", &ReferenceQuests::itemsLong);
  type.Field("itemsRank", &ReferenceQuests::itemsRank);
  type.Field("itemsResource", &ReferenceQuests::itemsResource);
  type.Field("itemsMerge", &ReferenceQuests::itemsMerge);
}

ENGINE_TYPE(ReferenceQuests)

}  // namespace Morvik

/*
 * Draws, starts and stores the resource quests of the farm. ActivateQuest draws an amount and
 * rewards into a Place, and Apply copies that Place into the player's quest and into the shared
 * catalogue record, which is where the goal and the rewards are held. Since the catalogue isn't
 * saved with the player, Keys stores the places and Extract applies them again after loading.
 * GetInactiveQuest picks which quest comes next and hands it to ActivateQuest.
 */
#include "projects/farm/data/quests/DataQuestsFarm.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "economy/prices/Reports.h"
#include "economy/resources/DataResource.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "projects/farm/data/season/DataFarm.h"

namespace Morvik {

using engine::Text;

namespace {

// These ask for a share of all that the player has ever earned.
constexpr const char* growingQuests[] = {"quests.gold", "quests.seeds"};

// Swaps the prefix and adds a suffix: "quests.gold" reads "resources.gold.total". The id has to
// begin with "quests."; a missing resource counts as 0.
double TotalOf(const std::string& questId) {
  const std::string resource = "resources." + questId.substr(std::string_view("quests.").size()) + ".total";
  auto* total = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, resource);
  return total ? total->Value() : 0;
}

// Answers how much the resource has to rise, not the amount to reach. For the growing quests the
// divisor starts at 0.8: a total of 1000 with a random part of 1.2 gives 1000 / 2 + 20 = 520, and
// the 20 keeps the goal above zero for a player who has earned nothing.
double DrawAmount(DataQuestFarm* quest) {
  const std::string& id = quest->ReferenceId();
  if (std::ranges::count(growingQuests, id) > 0)
    return engine::Maths::Round(TotalOf(id) / (ExtensionMethods::GetRndF(2.4f) + 0.8f) + 20);
  // Other quests draw from the range in the catalogue. With minValue 10 and maxValue 15 the random
  // part is GetRnd(6), added to 10.
  auto* range = As<ReferenceQuestResourceRandomized>(quest->Reference());
  return range ? static_cast<double>(range->minValue +
                                     ExtensionMethods::GetRnd(range->maxValue - range->minValue + 1))
               : 0;
}

}  // namespace

// The catalogue

void ReferenceQuestsFarm::Save(const References& list) {
  for (IReference* record : list) {
    if (auto* quest = As<ReferenceQuestResourceRandomized>(record)) itemsResource.push_back(quest);
  }
  ForgetView();
}

IReference* ReferenceQuestsFarm::CreateItem(Dictionary* dictionary) {
  engine::Log::Info("Create quest: " + ExtensionsBase::Extract<std::string>(dictionary, "id"));
  // The kind is tested before anything is created, so records of another kind yield null.
  if (ExtensionsBase::Extract<std::string>(dictionary, "questType") != "quest.resource") return nullptr;
  return New<ReferenceQuestResourceRandomized>(dictionary);
}

// Guards what Apply relies on: it writes to rewards 0 and 1 of the first grade without testing
// that they exist.
void ReferenceQuestsFarm::CheckContent(engine::Faults& faults) {
  for (ReferenceQuestResourceRandomized* quest : itemsResource) {
    if (quest->checkOnInit) faults.push_back("A quest of the farm begins only when it is drawn: checkOnInit");
    if (quest->grades->items.empty() || quest->grades->items.front()->rewards->items.size() < 2)
      faults.push_back("The first grade of a quest of the farm pays gems, then experience");
  }
}

void ReferenceQuestsFarm::Describe(engine::Type& type) {
  type.Field("itemsResource", &ReferenceQuestsFarm::itemsResource);
  type.Rule<&ReferenceQuestsFarm::CheckContent>();
}

ENGINE_TYPE(ReferenceQuestsFarm)

// The player's quests

void DataQuestFarm::Keys(RecordKeys& keys) {
  // The base class handles its own keys first; the target is stored beside them in the same
  // record.
  DataQuest::Keys(keys);
  keys("targetAmount", TargetAmount);
}

// The position in the answer is the number of the place. DataFarm uses the same position to find
// the place's timer, so empty places must stay in the list.
std::vector<std::string> DataQuestsFarm::ActiveItems() const {
  std::vector<std::string> ids;
  for (const Place& place : places_) ids.push_back(place.active);
  return ids;
}

// Accepts places 0 to 2; at() throws for others. The answer is null if the stored id finds no
// quest.
DataQuestFarm* DataQuestsFarm::ActiveQuest(int32_t place) {
  return As<DataQuestFarm>(Find(places_.at(place).active));
}

// Replaces whatever the place holds. The candidates are the quests that stand in no place, which
// also leaves out the one just collected here, since it keeps its place until this call. Answers
// an empty id if the player has no quests at all.
std::string DataQuestsFarm::GetInactiveQuest(int32_t place, IPayer* payer) {
  const std::vector<Ref<DataQuestFarm>> all = ItemsOf<DataQuestFarm>();
  if (all.empty()) return "";
  std::vector<Ref<DataQuestFarm>> free;
  for (DataQuestFarm* quest : all) {
    if (std::ranges::count(ActiveItems(), quest->ReferenceId()) == 0) free.push_back(quest);
  }
  // With so few quests, the one that was just collected may come again; never one that is under way.
  if (free.empty() && ActiveQuest(place)) free.push_back(ActiveQuest(place));
  DataQuestFarm* quest = ExtensionMethods::GetAtRandom(free.empty() ? all : free);
  places_.at(place).active.clear();
  ActivateQuest(quest, place, payer);
  return quest->ReferenceId();
}

void DataQuestsFarm::ActivateQuest(DataQuestFarm* quest, int32_t place, IPayer* payer) {
  Place drawn;
  drawn.active = quest->ReferenceId();
  drawn.amount = DrawAmount(quest);
  // The goal is an absolute amount: with 500 in hand and 120 drawn, the quest is done at 620.
  drawn.targetAmount = drawn.amount + quest->Reference()->ResourceValue();
  drawn.gems = 2 + ExtensionMethods::GetRnd(5);
  // Levels up to 4 give no bonus, and the test below then skips the draw and leaves 200. At level
  // 10 this is 6, so the experience is 200 + 50 * GetRnd(6); from level 16 on it stays at 12.
  const int64_t bonuses = std::clamp<int64_t>(Reports::AccountLevel() - 4, 0, 12);
  drawn.exp = 200 + (bonuses > 0 ? 50 * ExtensionMethods::GetRnd(bonuses) : 0);
  // The place is filled and applied before the quest starts, so that Init and the listeners meet
  // the new goal and rewards.
  places_.at(place) = drawn;
  Apply(drawn, quest);
  engine::Log::Info(Text::Format("Activate {0} amount {1}; target amount: {2}", drawn.active, drawn.amount,
                                 drawn.targetAmount));

  quest->SetLevel(0);
  quest->SetState(QuestState::Started);
  ExtensionsBase::Reaction(StaticType::UI, Message::QuestsNotification);
  quest->Init(payer);
  Send();
}

// Writes to the catalogue's own grade, not to a copy. The grade gets the absolute target, while
// the quest's amount gets the rise alone.
void DataQuestsFarm::Apply(const Place& place, DataQuestFarm* quest) {
  ReferenceQuestGrade* grade = quest->Reference()->grades->items.at(0);
  grade->rewards->items.at(0)->SetAmount(static_cast<double>(place.gems));
  grade->rewards->items.at(1)->SetAmount(static_cast<double>(place.exp));
  grade->amount = place.targetAmount;
  quest->amount = place.amount;
  quest->TargetAmount = place.targetAmount;
}

// The stored form

void DataQuestsFarm::Keys(RecordKeys& keys) {
  // Serves both reading and writing, so the two can't drift apart. The numbers start from 1: place
  // 0 is stored as "active1", "gems1" and so on.
  for (size_t i = 0; i < places_.size(); i++) {
    const std::string number = std::to_string(i + 1);
    Place& place = places_[i];
    keys("active" + number, place.active);
    keys("gems" + number, place.gems);
    keys("exp" + number, place.exp);
    keys("amount" + number, place.amount);
    keys("targetAmount" + number, place.targetAmount);
  }
}

// The collection has to be read first, because the places are matched to its quests by id. Places
// whose quest can't be found are skipped and leave the catalogue untouched.
void DataQuestsFarm::Extract(engine::Dictionary* fullData) {
  DataCollection::Extract(fullData);
  if (!fullData) return;
  RecordKeys keys(fullData, RecordKeys::Reading);
  Keys(keys);
  for (Place& place : places_) {
    // It was drawn when the player's gold was infinite, and can't be done.
    if (place.targetAmount > 2 * DataFarm::mostGold) place = {};
    auto* quest = As<DataQuestFarm>(Find(place.active));
    if (!quest || !quest->Reference()) continue;
    Apply(place, quest);
    quest->Reference()->Init(nullptr);
  }
}

engine::Dictionary* DataQuestsFarm::Serialize() {
  RecordKeys keys(DataQuests::Serialize(), RecordKeys::Writing);
  Keys(keys);
  return keys.dictionary;
}

}  // namespace Morvik

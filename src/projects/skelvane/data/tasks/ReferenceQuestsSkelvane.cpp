/*
 * Keeps the list of daily tasks, reads and writes it, and checks that its entries fit together.
 * CreateItem turns a dictionary into a task and Save adds tasks to itemsResource, while the base
 * class does the common part of the saved form. Check is registered as a rule in Describe and
 * reports faults without changing anything.
 */
#include "projects/skelvane/data/tasks/ReferenceQuestsSkelvane.h"

#include <map>
#include <set>

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceQuestsSkelvane::Save(const References& list) {
  for (IReference* item : list) {
    auto* task = As<ReferenceQuestWithDifficulty>(item);
    // Compares objects, not ids, so another object with the same id is still added.
    if (task && std::ranges::count(itemsResource, task, &Ref<ReferenceQuestWithDifficulty>::Get) == 0)
      itemsResource.push_back(task);
  }
}

IReference* ReferenceQuestsSkelvane::CreateItem(Dictionary* dictionary) {
  engine::Log::Info("Create quest: " + dictionary->Get<std::string>("id"));
  if (dictionary->Get<std::string>("questType") != "quest.resource") return nullptr;
  return New<ReferenceQuestWithDifficulty>(dictionary);
}

Dictionary* ReferenceQuestsSkelvane::Serialize() {
  Dictionary* dictionary = ReferenceCollection::Serialize();
  // The one field that this class adds to the base's dictionary; the day's timer and the advert
  // ids aren't added here.
  dictionary->Set("count", count);
  return dictionary;
}

void ReferenceQuestsSkelvane::Deserealize(Dictionary* dictionary) {
  ReferenceCollection::Deserealize(dictionary);
  count = ExtensionsBase::Extract<int64_t>(dictionary, "count");
}

void ReferenceQuestsSkelvane::Check(engine::Faults& faults) {
  std::set<std::string> counters;
  std::map<int64_t, std::string> rewards;
  for (ReferenceQuestWithDifficulty* task : itemsResource) {
    // The insertion fails when an earlier task already has this counter.
    if (!counters.insert(task->resource.referenceId).second)
      faults.push_back(task->Id() + " needs a counter of its own");
    // DataQuestsSkelvane::WriteGrade takes the first grade and its first reward without asking
    // whether they exist.
    if (task->grades->items.empty() || task->grades->items.front()->rewards->items.empty())
      faults.push_back(task->Id() + " needs a grade with a reward, into which that of the day is written");
    for (ReferenceQuestDifficulty* row : task->difficulties) {
      const std::string reward = row->reward ? row->reward->ResourceId() : "";
      // The backend is told only the difficulty of a task that is collected.
      if (rewards.emplace(row->difficulty, reward).first->second != reward)
        faults.push_back(task->Id() + " must pay what the other tasks of its difficulty pay");
    }
  }
}

void ReferenceQuestsSkelvane::Describe(engine::Type& type) {
  type.Field("count", &ReferenceQuestsSkelvane::count);
  type.Field("timeQuestsRefresh", &ReferenceQuestsSkelvane::timeQuestsRefresh);
  type.Field("itemsResource", &ReferenceQuestsSkelvane::itemsResource);
  type.Field("adsQuests", &ReferenceQuestsSkelvane::adsQuests);
  type.Rule<&ReferenceQuestsSkelvane::Check>();
}
ENGINE_TYPE(ReferenceQuestsSkelvane)

}  // namespace Morvik

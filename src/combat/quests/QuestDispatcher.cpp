/*
 * Runs the quests of a match from the loading of a map until it is cleared. A level request brings
 * in copies of that map's quests, quest objects sign up with them, and a battle starts the ones
 * marked to launch first. Completions come back as events and activate the quests that follow. An
 * object of a personalized quest gets its own copy, told apart by an index. Users ask for goals by
 * team, answered from the registered objects, spawns and interest points.
 */
#include "combat/quests/QuestDispatcher.h"

#include <algorithm>

#include "combat/interaction/LocalUnit.h"
#include "combat/quests/IQuestObject.h"
#include "combat/quests/ISpawnObjects.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/MapType.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void QuestDispatcher::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void QuestDispatcher::WhenDestroyed() {
  Clear();
  StaticBehaviour::WhenDestroyed();
}

void QuestDispatcher::Reaction(Message message, const Params& parameters) {
  if (message == Message::LoadLevelRequest) return LoadQuests(parameters.Get<std::string>());
  if (message != Message::LevelLoaded) return;
  const MapType map = parameters.Get<MapType>();
  if (debugEnabled) engine::Log::Info("MAP TYPE " + engine::ToText(map), this);
  if (map == MapType::Hangar) Clear();
  if (map == MapType::Battle) {
    launch_.Stop();
    Start(Launch(), &launch_);
  }
}

// Clear comes first because it needs the old quests to unsubscribe and reset them. The first
// template with this scene id wins; a map without one is left with no quests.
void QuestDispatcher::LoadQuests(const std::string& mapID) {
  Clear();
  quests.clear();
  for (Morvik::QuestDispatcher* each : templates) {
    if (!each || each->sceneID != mapID) continue;
    for (Quest* quest : each->quests) quests.emplace_back(ExtensionMethods::DeepCopy(quest));
    return;
  }
}

// Personal copies are in the quest list too, so the loop resets them before they are dropped. The
// authored quests stay listed, ready for another launch.
void QuestDispatcher::Clear() {
  launch_.Stop();
  for (Quest* quest : quests) {
    quest->OnComplete().RemoveAll(this);
    quest->Reset();
  }
  for (const Ref<Quest>& copy : newPersonalizedQuests_) std::erase(quests, copy);
  newPersonalizedQuests_.clear();
  copyCounts_.clear();
  activeQuests_.clear();
  spawns_.clear();
  interests_.clear();
  questObjects_.clear();
  questsDict_.clear();
}

Routine QuestDispatcher::Launch() {
  Routine arrival = LocalUnit::Arrival();
  co_await arrival;
  co_await Seconds(0.2f);
  current_ = LocalUnit::Current();
  // Personal copies made by now are subscribed too. Removing first keeps one subscription if a
  // battle is launched again without Clear; otherwise a completion would be handled twice.
  for (Quest* quest : quests) {
    quest->OnComplete().RemoveAll(this);
    quest->OnComplete().Add(this, &QuestDispatcher::OnQuestComplete);
  }
  for (Quest* quest : std::vector(quests)) {
    if (!quest->AutoLaunch()) continue;
    quest->Activate();
    activeQuests_.emplace_back(quest);
  }
}

void QuestDispatcher::OnQuestComplete(Quest* quest) {
  std::erase_if(activeQuests_, [&](const Ref<Quest>& each) { return each == quest; });
  const bool isOwn = current_ && current_->Team() == quest->team;
  DebugTools::Log(
      DebugSubject::DEV2,
      ExtensionMethods::Color("{0}uest {1} complete, ensuing next {2}", isOwn ? "yellow" : "grey"),
      quest->personalized ? "Personalized q" : "Q", quest->id, quest->nextIDs.size());
  // Next ids are base ids, so "quests.box" also matches the copy "quests.box_2". A personalized
  // match goes to ActivateCopies, which picks the copies by index.
  for (Quest* candidate : std::vector(quests)) {
    const std::string baseID = Quest::GetQuestBaseID(candidate->id);
    if (std::ranges::find(quest->nextIDs, baseID) == quest->nextIDs.end()) continue;
    if (candidate->personalized) return ActivateCopies(baseID, quest);
    ForceActivateQuest(candidate->id);
  }
}

// A personal quest hands on within its own index: when copy 2 completes, copy 2 of the next quest
// is activated, not copy 1. A shared quest activates the copies of every index.
void QuestDispatcher::ActivateCopies(const std::string& baseID, Quest* completed) {
  for (Quest* copy : std::vector(quests)) {
    if (copy->index < 0 || copy->id.find(baseID) == std::string::npos) continue;
    if (!completed->personalized || copy->index == completed->index) ForceActivateQuest(copy->id);
  }
}

// Activate gives true just for the call that turns the quest active, so one that needs several
// calls is listed at the last. An unknown id does nothing.
void QuestDispatcher::ForceActivateQuest(const std::string& id) {
  if (Quest* quest = Find(id); quest && quest->Activate()) activeQuests_.emplace_back(quest);
}

Quest* QuestDispatcher::Find(const std::string& id) const {
  for (Quest* quest : quests) {
    if (quest->id == id) return quest;
  }
  return nullptr;
}

IQuest* QuestDispatcher::AddQuestObject(IQuestObject* questObject) {
  Quest* quest = Find(questObject->QuestID());
  if (!quest) {
    engine::Log::Error(
        engine::Text::Format("Can't add quest object because quest with id '{0}' doesn't exist",
                             questObject->QuestID()),
        questObject->Transform());
    return nullptr;
  }
  if (quest->personalized) {
    DebugTools::Log(DebugSubject::DEV2, "Quest copy created for '{0}'", quest->id);
    quest = DemandPersonalizedQuest(questObject, quest);
    // Objects of one template may share a network id, so it gets the index too: "box" becomes
    // "box_2". This must precede the registration below.
    if (!questObject->NetID().empty())
      questObject->SetNetID(questObject->NetID() + "_" + std::to_string(quest->index));
  }
  // The first holder keeps a network id. A later object can't be found by it, but still counts for
  // the quest.
  if (const std::string netID = questObject->NetID(); !netID.empty()) {
    IQuestObject* holder = GetQuestObjectByNetID(netID);
    if (holder && holder != questObject) {
      engine::Log::Error("Another quest object has the network id '" + netID + "'", questObject->Transform());
    } else {
      questsDict_.set(netID, questObject);
    }
  }
  quest->AddObject(questObject);
  if (debugEnabled) DebugTools::Log(DebugSubject::DEV2, "Added quest object for quest '{0}'", quest->id);
  questObjects_.emplace_back(questObject);
  return quest;
}

Quest* QuestDispatcher::DemandPersonalizedQuest(IQuestObject* questObject, Quest* original) {
  Quest* copy = original->Clone();
  // The count goes by the template's id, so it is read before UpdateOnDemand changes the object's
  // quest id. It moves on even if the object brings its own index.
  const int32_t turn = copyCounts_[questObject->QuestID()]++;
  copy->index = questObject->Index() >= 0 ? questObject->Index() : turn;
  copy->name += " " + std::to_string(copy->index);
  copy->id += "_" + std::to_string(copy->index);
  newPersonalizedQuests_.emplace_back(copy);
  quests.emplace_back(copy);
  // From here the object's quest id leads to the copy, so lookups such as GetByTeam judge it by
  // that one.
  questObject->UpdateOnDemand(copy->id);
  return copy;
}

void QuestDispatcher::RemoveQuestObject(IQuestObject* questObject) {
  std::erase_if(questObjects_, [&](const Ref<IQuestObject>& each) { return !each || each == questObject; });
}

IQuestObject* QuestDispatcher::GetQuestObjectByNetID(const std::string& netID) {
  const Link<IQuestObject>* found = questsDict_.find(netID);
  return found ? found->Get() : nullptr;
}

void QuestDispatcher::AddQuestSpawn(ISpawnObjects* spawn) {
  // Several places may share an interest point, which is listed once.
  for (engine::Transform* point : spawns_.set(spawn->QuestID(), spawn->Spawns())) {
    auto* interest = point ? point->object->Get<IInterestPointAI>() : nullptr;
    if (interest && std::find(interests_.begin(), interests_.end(), interest) == interests_.end()) {
      interests_.emplace_back(interest);
    }
  }
}

// Objects whose quest isn't found are left out even when inactive ones are wanted, so GetNearest
// and GetRandom can use the result of Find unchecked.
std::vector<Ref<IQuestObject>> QuestDispatcher::GetByTeam(int32_t team, bool onlyActive) {
  std::vector<Ref<IQuestObject>> found;
  for (IQuestObject* each : questObjects_) {
    Quest* quest = each && each->Team() == team ? Find(each->QuestID()) : nullptr;
    if (quest && (!onlyActive || quest->Active())) found.emplace_back(each);
  }
  return found;
}

std::vector<Ref<IQuestObject>> QuestDispatcher::GetNearest(const engine::Vector3& position, int32_t team) {
  std::vector<Ref<IQuestObject>> goals = GetByTeam(team, true);
  std::erase_if(goals, [&](IQuestObject* each) { return !Find(each->QuestID())->isVictory; });
  std::stable_sort(goals.begin(), goals.end(), [&](IQuestObject* a, IQuestObject* b) {
    return position.DistanceTo(a->Transform()->Position()) < position.DistanceTo(b->Transform()->Position());
  });
  return goals;
}

IQuestObject* QuestDispatcher::GetRandom(int32_t team) {
  std::vector<Ref<IQuestObject>> idle = GetByTeam(team, false);
  std::erase_if(idle, [&](IQuestObject* each) { return Find(each->QuestID())->Active(); });
  return idle.empty() ? nullptr : ExtensionMethods::RandomElement(idle).Get();
}

std::vector<Ref<engine::Transform>> QuestDispatcher::GetPotentialPoints(int32_t team,
                                                                        const std::string& questID) {
  std::vector<Ref<engine::Transform>> points;
  std::vector<std::string> spawned;  // where the items of these quests really lie, bots mustn't know
  for (auto [id, places] : spawns_) {
    // Given a quest id, only the entry under that id passes the test below; without one, each
    // entry is judged by its own quest.
    const std::string& asked = questID.empty() ? id : questID;
    Quest* quest = Find(asked);
    if (!quest) engine::Log::Error("Quest is null " + asked, this);
    if (!quest || !quest->Active() || quest->team != team || asked != id) continue;
    for (engine::Transform* place : places) {
      if (place) points.emplace_back(place);
    }
    // If a box lies at one of four places, the caller gets all four, and the next loop omits the
    // box's own position.
    spawned.push_back(id);
  }
  for (IQuestObject* each : GetByTeam(team, true)) {
    const std::string id = each->QuestID();
    if ((questID.empty() || id == questID) && std::ranges::find(spawned, id) == spawned.end()) {
      points.emplace_back(each->Transform());
    }
  }
  // These join whichever quest was asked for; only the team decides.
  for (IInterestPointAI* each : interests_) {
    if (each && each->Team() == team) points.emplace_back(each->TransformInterest());
  }
  return points;
}

// GetQuestBaseID would take a "_" in an authored id for the start of an index. A next id without a
// quest matches nothing in OnQuestComplete, so the chain would end there silently.
void QuestDispatcher::Check(engine::Faults& faults) {
  for (Quest* quest : quests) {
    if (quest->id.find('_') != std::string::npos) {
      faults.push_back("The id " + quest->id + " has a \"_\", which marks a personal copy");
    }
    for (const std::string& next : quest->nextIDs) {
      if (!Find(next)) faults.push_back("There is no quest " + next + " to follow " + quest->id);
    }
  }
}

void QuestDispatcher::Describe(engine::Type& type) {
  using Self = Morvik::QuestDispatcher;
  type.Field("debugEnabled", &Self::debugEnabled);
  type.Field("sceneID", &Self::sceneID);
  type.Field("templates", &Self::templates);
  type.Field("quests", &Self::quests);
  type.Field("staticType", &Self::staticType);
  type.Method("ForceActivateQuest", &Self::ForceActivateQuest);
  type.Rule<&Self::Check>();
}
ENGINE_TYPE(QuestDispatcher)

}  // namespace Morvik

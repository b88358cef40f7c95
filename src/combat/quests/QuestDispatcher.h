#pragma once

#include <string>
#include <vector>

#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/Quest.h"
#include "core/services/StaticBehaviour.h"
#include "engine/objects/Map.h"

namespace Morvik {

class IInterestPointAI;
class IUnitController;

// LoadLevelRequest gives it fresh copies of that map's quests. It starts the first ones when a battle has
// loaded, and forgets the match in the hangar.
class QuestDispatcher : public StaticBehaviour, public virtual IQuestDispatcher {
 public:
  bool debugEnabled = false;
  std::string sceneID;
  std::vector<Ref<Morvik::QuestDispatcher>> templates;  // one for each map
  std::vector<Ref<Quest>> quests;
  Morvik::StaticType staticType = StaticType::Entities;  // its users look for it under QuestDispatcher

  Morvik::StaticType StaticType() override { return staticType; }
  void Reaction(Message message, const Params& parameters) override;

  bool DebugEnabled() override { return debugEnabled; }
  std::string SceneID() override { return sceneID; }
  std::vector<Ref<Quest>>& Quests() override { return quests; }
  void AddQuestSpawn(ISpawnObjects* spawn) override;
  IQuest* AddQuestObject(IQuestObject* questObject) override;
  void RemoveQuestObject(IQuestObject* questObject) override;
  IQuest* GetQuestByID(const std::string& id) override { return Find(id); }
  IQuestObject* GetQuestObjectByNetID(const std::string& netID) override;
  std::vector<Ref<IQuestObject>> GetNearest(const engine::Vector3& position, int32_t team) override;
  IQuestObject* GetRandom(int32_t team) override;
  std::vector<Ref<IQuestObject>> GetByTeam(int32_t team, bool onlyActive) override;
  std::vector<Ref<engine::Transform>> GetPotentialPoints(int32_t team, const std::string& questID) override;
  void ForceActivateQuest(const std::string& id) override;
  // Activated, and not yet completed.
  const std::vector<Ref<Quest>>& ActiveQuests() const { return activeQuests_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  Quest* Find(const std::string& id) const;
  void LoadQuests(const std::string& mapID);
  void Clear();
  Routine Launch();
  void OnQuestComplete(Quest* quest);
  void ActivateCopies(const std::string& baseID, Quest* completed);
  Quest* DemandPersonalizedQuest(IQuestObject* questObject, Quest* original);
  void Check(std::vector<std::string>& faults);

  engine::Map<std::string, Link<IQuestObject>> questsDict_;  // by network id
  std::vector<Ref<Quest>> activeQuests_;
  std::vector<Ref<Quest>> newPersonalizedQuests_;
  engine::Map<std::string, int32_t> copyCounts_;  // by the id of the template
  std::vector<Ref<IInterestPointAI>> interests_;
  engine::Map<std::string, std::vector<Ref<engine::Transform>>> spawns_;  // by quest
  std::vector<Ref<IQuestObject>> questObjects_;
  Link<IUnitController> current_;
  Routine launch_;
};

}  // namespace Morvik

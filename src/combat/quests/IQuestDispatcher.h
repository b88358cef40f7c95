#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/services/IStatic.h"
#include "engine/maths/Vector3.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

class IQuest;
class IQuestObject;
class ISpawnObjects;
class Quest;

// Holds the objectives of the map in play, and chains them.
class IQuestDispatcher : public virtual IStatic {
 public:
  virtual bool DebugEnabled() = 0;
  // Of a template: the map whose quests it carries.
  virtual std::string SceneID() = 0;
  virtual std::vector<Ref<Quest>>& Quests() = 0;
  virtual void AddQuestSpawn(ISpawnObjects* spawn) = 0;
  // Answers its quest, which may be a copy made for it; none when the map has no such quest.
  virtual IQuest* AddQuestObject(IQuestObject* questObject) = 0;
  virtual void RemoveQuestObject(IQuestObject* questObject) = 0;
  virtual IQuest* GetQuestByID(const std::string& id) = 0;
  virtual IQuestObject* GetQuestObjectByNetID(const std::string& netID) = 0;
  // The active goals of a team, the nearest first.
  virtual std::vector<Ref<IQuestObject>> GetNearest(const engine::Vector3& position, int32_t team) = 0;
  // Among the objects of quests that are not active.
  virtual IQuestObject* GetRandom(int32_t team) = 0;
  virtual std::vector<Ref<IQuestObject>> GetByTeam(int32_t team, bool onlyActive) = 0;
  // Where a bot of the team may look for something to do: for one quest, or with an empty id for any.
  virtual std::vector<Ref<engine::Transform>> GetPotentialPoints(int32_t team,
                                                                 const std::string& questID) = 0;
  virtual void ForceActivateQuest(const std::string& id) = 0;
};

}  // namespace Morvik

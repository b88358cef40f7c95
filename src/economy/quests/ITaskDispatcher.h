#pragma once

#include <string>
#include <vector>

#include "core/services/IStatic.h"

namespace Morvik {

class Data;

// Counts what the player does for the daily tasks.
class ITaskDispatcher : public virtual IStatic {
 public:
  virtual bool DebugEnabled() = 0;
  // The tasks of the day.
  virtual std::vector<Ref<Data>> Quests() = 0;
  // One of them, by the id of its reference.
  virtual Data* GetQuest(const std::string& id) = 0;
  // Begins a new day.
  virtual void ResetDay() = 0;
  // Nothing happens if the day has no such task.
  virtual void Increment(const std::string& questID, double increment) = 0;
  // Whether the task may be given to the player.
  virtual bool QuestAvailable(const std::string& id) = 0;
};

}  // namespace Morvik

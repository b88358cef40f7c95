#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"

namespace Morvik {

class IQuestObject;
class Quest;
enum class ActionType : int32_t;

// An objective of a match.
class IQuest : public virtual engine::Interface {
 public:
  // Its completion ends the game.
  virtual bool IsLast() = 0;
  // A mark for each step: 0 not begun, 1 open, 2 done.
  virtual std::vector<int32_t> LeftToCompleteFull() = 0;
  virtual std::vector<std::string>& Subquests() = 0;
  virtual int64_t LeftToComplete() = 0;
  virtual std::string Icon() = 0;
  virtual int32_t Team() = 0;
  virtual float ExtraTime() = 0;
  // Each of its objects gets a copy of it.
  virtual bool Personalized() = 0;
  // It doesn't count: it is done when no survivor is free.
  virtual bool DynamicStatus() = 0;
  virtual int64_t AmountToComplete() = 0;
  virtual std::string TextReady() = 0;
  virtual std::string IconReady() = 0;
  virtual std::string ID() = 0;
  virtual bool Active() = 0;
  virtual bool Complete() = 0;
  virtual bool PassSubquestsToUI() = 0;
  virtual float AutoCompleteTime() = 0;
  // Its objects are goals of its team.
  virtual bool IsVictory() = 0;
  // Who completes its objects: only the other team; only the local player.
  virtual bool TriggerOnlyForOtherTeam() = 0;
  virtual bool OnlyForPlayer() = 0;
  // The processors of its objects work only while it is active.
  virtual bool AffectProcessors() = 0;
  // The HUD draws it faded.
  virtual bool Ceased() = 0;
  virtual void SetCeased(bool ceased) = 0;
  virtual std::string CustomString() = 0;
  virtual void SetCustomString(const std::string& text) = 0;
  virtual int64_t CompletedCount() = 0;
  // Of a personal copy; else -1.
  virtual int32_t Index() = 0;
  // Inactive and without objects again.
  virtual void Reset() = 0;
  virtual std::vector<Ref<IQuestObject>>& Objects() = 0;
  virtual engine::Event<>& OnCustomStringChange() = 0;
  virtual engine::Event<bool>& OnCease() = 0;
  // Its closing subquest is complete.
  virtual engine::Event<Quest*>& OnClose() = 0;
  virtual engine::Event<Quest*>& OnChange() = 0;
  virtual engine::Event<Quest*>& OnComplete() = 0;
  virtual engine::Event<Quest*>& OnActivate() = 0;
  virtual ActionType ManagedActionType() = 0;
  virtual void ForceComplete() = 0;
};

}  // namespace Morvik

#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "combat/quests/IQuest.h"
#include "engine/maths/Color.h"
#include "engine/scene/Routine.h"

namespace engine {
class Dictionary;
class Type;
}  // namespace engine

namespace Morvik {

class IActor;
class IUnitController;

// An objective of a team. It counts its quest objects; each match gets a fresh copy of the authored record.
class Quest : public engine::Object, public virtual IQuest {
 public:
  std::string name = "Quest";
  std::string id = "QuestID";  // "_" is kept for the index of a personal copy
  bool personalized = false;
  int32_t index = -1;
  std::string icon;
  std::string iconReady = "UI/Icons/Quests/icon_quest_ready";
  std::vector<std::string> nextIDs;  // activated when it completes
  bool isFirst = false;
  bool isLast = false;
  int32_t team = 0;
  int64_t amountToActivate = 1;
  int64_t amountToComplete = 1;
  bool showInUI = false;
  bool showObjectCompletionInfo = false;
  bool affectProcessors = true;
  bool isVictory = true;
  bool triggerOnlyForOtherTeam = false;
  bool playerEndsGame = false;  // one object done by the local player completes it
  bool onlyForPlayer = false;
  float extraTime = 0;
  float autoCompleteTime = 0;  // seconds after its activation; 0: never
  bool customCompletion = false;
  std::string customString;
  std::vector<std::string> subquests;
  bool passSubquestsToUI = false;
  std::string closingSubQuest;
  ActionType managedActionType{};

  // "quests.box" for "quests.box_2".
  static std::string GetQuestBaseID(std::string_view questID);

  std::string Name() const { return name; }
  std::string ID() override { return id; }
  void SetID(const std::string& value) { id = value; }
  int32_t Index() override { return index; }
  void SetIndex(int32_t value) { index = value; }
  bool Active() override { return active_; }
  void SetActive(bool active) { active_ = active; }
  const std::vector<std::string>& NextIDs() const { return nextIDs; }
  bool AutoLaunch() const { return isFirst; }
  bool IsLast() override { return isLast; }
  std::vector<std::string>& Subquests() override { return subquests; }
  std::string Icon() override { return icon; }
  int32_t Team() override { return team; }
  float ExtraTime() override { return extraTime; }
  bool Personalized() override { return personalized; }
  bool DynamicStatus() override { return customCompletion; }
  int64_t AmountToComplete() override { return amountToComplete; }
  bool PassSubquestsToUI() override { return passSubquestsToUI; }
  float AutoCompleteTime() override { return autoCompleteTime; }
  bool IsVictory() override { return isVictory; }
  bool TriggerOnlyForOtherTeam() override { return triggerOnlyForOtherTeam; }
  bool AffectProcessors() override { return affectProcessors; }
  bool OnlyForPlayer() override { return onlyForPlayer; }
  ActionType ManagedActionType() override { return managedActionType; }
  bool Ceased() override { return ceased_; }
  void SetCeased(bool ceased) override;
  std::string CustomString() override { return customString; }
  void SetCustomString(const std::string& text) override;
  std::vector<Ref<IQuestObject>>& Objects() override { return objects_; }

  int64_t CompletedCount() override { return std::ssize(objects_) - std::ssize(activeObjects_); }
  bool Complete() override { return CompletedCount() >= amountToComplete; }
  int64_t LeftToComplete() override;
  std::vector<int32_t> LeftToCompleteFull() override;
  std::string TextReady() override { return id + ".ready"; }
  std::string TextObjectComplete() const { return GetQuestBaseID(id) + ".objectComplete"; }
  std::string IconReady() override;
  // Good or bad for the current unit, as at the first call.
  engine::Color Color();

  engine::Event<>& OnCustomStringChange() override { return onCustomStringChange_; }
  engine::Event<bool>& OnCease() override { return onCease_; }
  engine::Event<Quest*>& OnClose() override { return onClose_; }
  engine::Event<Quest*>& OnChange() override { return onChange_; }
  engine::Event<Quest*>& OnComplete() override { return onComplete_; }
  engine::Event<Quest*>& OnActivate() override { return onActivate_; }

  void AddObject(IQuestObject* questObject);
  // One of the calls that it needs; true when it has turned active by this one.
  bool Activate();
  void OnObjectComplete(IActor* actor);
  // A duplicate changes nothing, but still ends the game for a player whose own unit has escaped.
  void CompleteQuest(IActor* actor, bool duplicate);
  void ForceComplete() override { CompleteQuest(nullptr, false); }
  // Also ends its timed completion and its check for the end of the match.
  void Reset() override;

  // Whether the log tells what happens to quests.
  static bool AreTraced();

  // Only what a personal copy keeps.
  engine::Dictionary* Serialize() const;
  static Quest* Deserealize(engine::Dictionary* dictionary);
  Quest* Clone() const { return Deserealize(Serialize()); }

  static void Describe(engine::Type& type);

 private:
  // What a personal copy keeps, listed once for writing and for reading.
  template <class Self, class Visit>
  static void ForEachKey(Self& quest, const Visit& visit);
  static IQuest* FindSubquest(const std::string& questID);
  static void AppendCountedMarks(IQuest* quest, std::vector<int32_t>& marks);
  template <class... P>
  void Trace(std::string_view color, std::string_view message, const P&... parameters);
  void ListenToSubquests();
  void OnSubquestChange(Quest*) { onChange_(this); }
  void OnClosingSubquestComplete(Quest*) { onClose_(this); }
  bool CountDoneObjects();
  void TraceProgress(bool fresh);
  Routine CompleteInTime();
  Routine CheckEndOfGame(Ref<IActor> actor);

  bool active_ = false;
  bool ceased_ = false;
  int32_t activatedTimes_ = 0;
  engine::Color color_{0, 0, 0, 1};  // black until it is chosen
  Link<IUnitController> current_;
  std::vector<Ref<IQuestObject>> objects_;
  std::vector<Ref<IQuestObject>> activeObjects_;  // not yet counted as done
  Routine timedCompletion_;
  Routine endOfGameCheck_;
  Ref<engine::Object> checkKey_;  // the runner keeps one routine a key, and the quest is that of its timer
  engine::Event<> onCustomStringChange_;
  engine::Event<bool> onCease_;
  engine::Event<Quest*> onClose_;
  engine::Event<Quest*> onChange_;
  engine::Event<Quest*> onComplete_;
  engine::Event<Quest*> onActivate_;
};

}  // namespace Morvik

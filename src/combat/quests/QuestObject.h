#pragma once

#include <string>
#include <vector>

#include "combat/interaction/IActor.h"
#include "combat/quests/IQuestObject.h"
#include "core/services/BehaviourBase.h"
#include "engine/objects/Params.h"

namespace Morvik {

class IQuest;
class IQuestProcessor;

// Counts for a quest when the processor on its object, or on the one above, is completed by somebody who may.
class QuestObject : public BehaviourBase, public virtual IQuestObject {
 public:
  std::string id;  // in the network
  std::string questID = "QuestID";
  bool completed = false;
  int32_t index = -1;
  bool customSubscriptions = false;  // it doesn't hear the processor complete: content calls it
  bool alwaysActive = false;
  bool considerOneActor = false;  // of several only the first is credited

  int32_t Team() override { return team_; }
  void SetTeam(int32_t team) override { team_ = team; }
  int32_t Index() override { return index; }
  std::string NetID() override { return id; }
  void SetNetID(const std::string& value) override { id = value; }
  std::string QuestID() override { return questID; }
  engine::Transform* Transform() override { return transform; }
  bool Completed() override { return completed; }
  void SetCompleted(bool value) override { completed = value; }
  bool AlwaysActive() override { return alwaysActive; }
  bool Available() override { return available_ && !completed; }
  IInterestPointAI* InterestPoint() override { return interestPoint_; }
  void SetInterestPoint(IInterestPointAI* point) override;
  engine::Event<bool>& OnSetAvailable() { return onSetAvailable_; }
  engine::Event<IActor*>& OnComplete() override { return onComplete_; }
  engine::Event<IQuestObject*, IActor*>& OnStart() override { return onStart_; }
  engine::Event<IQuestObject*, IActor*>& OnStop() override { return onStop_; }

  void SetAvailable(bool available, bool affectProcessors) override;
  void UpdateOnDemand(const std::string& copyID) override { questID = copyID; }
  void ForceCompletion(IActor* actor, bool changeAvailable) override;
  void ForcePercent(float value) override;

  // For the processor, and for content.
  virtual void OnProcessorStartActor(IActor* actor) { onStart_(this, actor); }
  virtual void OnProcessorStopActor(IActor* actor) { onStop_(this, actor); }
  virtual void OnProcessorCompleteActors(const std::vector<Ref<IActor>>& actors);
  virtual void OnProcessorFailActors(const std::vector<Ref<IActor>>&) {}
  // By the unit to which the collider belongs, if this client runs it.
  virtual void OnProcessorCompleteCollider(engine::Collider* collider);
  // By the first actor among them, if this client runs it; the other clients aren't told.
  virtual void OnProcessorResult(const Params& parameters);
  // By nobody.
  virtual void OnProcessorCompleteInt();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

  void DoComplete(IActor* actor, bool changeAvailable);
  // Tells the other clients too, if it has a network id.
  void DoCompleteHost(IActor* actor);
  // Always false; while quests are traced it logs the reason.
  bool Ignore(const char* reason);

  Ref<IQuest> quest;
  Link<IQuestProcessor> processor;

 private:
  Routine SetUp();
  bool CheckAvailable();
  bool Accepts(IActor* actor);

  bool available_ = false;
  int32_t team_ = 0;
  Link<IInterestPointAI> interestPoint_;
  engine::Event<bool> onSetAvailable_;
  engine::Event<IActor*> onComplete_;
  engine::Event<IQuestObject*, IActor*> onStart_;
  engine::Event<IQuestObject*, IActor*> onStop_;
};

}  // namespace Morvik

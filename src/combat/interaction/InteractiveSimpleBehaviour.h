/*
 * Puts one set of fields and one list of actors behind several interfaces: use by units, the
 * context button, the map marker and the interest point for bots. Whether it can be used is spread
 * over several answers: the processors give availability and completion, team limits who may ask,
 * maxActors limits how many, and visible_ and interactable_ are flags of their own. Listen() takes
 * one processor at a time, and the private handlers beside it take progress, completion and
 * changes of availability. Callers follow the object through events returned by reference, or read
 * the stored state with Progress(), Visible() and Interactable().
 */
#pragma once

#include <string>
#include <vector>

#include "combat/interaction/IContextObject.h"
#include "combat/interaction/IInteractive.h"
#include "core/adapters/EventTypes.h"
#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"
#include "units/bots/IInterestPointAI.h"
#include "units/spawning/SpawnType.h"
#include "world/maps/IMapObject.h"

namespace Morvik {

class IAlertPoint;
class IInteractiveProcessor;
class IUnitController;

// Whatever a unit uses over time. The processors on its object and below do the work; it decides who may use
// them, and serves its context button, the map and the bots. While nobody uses it, it costs nothing.
class InteractiveSimpleBehaviour : public BehaviourBase,
                                   public virtual IContextObject,
                                   public virtual IInteractive,
                                   public virtual IInterestPointAI,
                                   public virtual IMapObject {
 public:
  std::string id;  // unique in its scene
  bool hideOnStart = true;
  Ref<engine::Transform> point;  // left out, its own
  // Used in two places: Icon() gives it to the context button and MapIcon() to the map marker, so
  // a change reaches both.
  std::string icon = "UI/Icons/Actions/icon_action_crash";
  std::string iconBord = "UI/Icons/Actions/icon_action_border_green";
  std::string iconBg = "UI/Icons/Actions/icon_action_bg_green";
  std::string textKey;
  // -1 opens it to every team; another value admits only askers with the same number.
  int32_t team = -1;
  int32_t counter = 0;
  bool alwaysVisible = false;  // until it is completed
  bool setVisibleOnlyOnAvailable = true;
  bool alwaysAvailable = false;  // completion neither hides nor locks it
  int32_t animationType = 0;
  float interactiveDistance = 1.3f;  // at which bots stop
  // Zero or less sets no limit, see IsFull().
  int32_t maxActors = 0;
  bool ignoreRaycast = false;
  bool repair = true;
  bool electronic = false;
  bool hasten = true;
  bool heavy = false;
  bool scary = false;
  bool loud = false;  // using it sets off the alert point on its object or below
  bool pickUp = false;
  bool singleUse = false;
  bool hasCounter = false;
  bool showOnMap = false;
  bool isStatic = false;
  bool useOnPickup = false;
  SpawnType type = SpawnType::None;
  Ref<SoundEventsContainerMono> sounds;
  float weightFactor = 1;
  // Made anew for each object, since a member initialiser runs once per instance; objects don't
  // share this default.
  Ref<Clamper> waitAfterExecute = New<Clamper>(0.5f, 0.5f, 1.5f);
  Ref<engine::Transform> transformInterest;  // left out, its own
  std::string typePointAI = "interactive";
  std::string tutorialObjectId;
  OnVoidEvent onComplete;
  OnInteractiveActorEvent onStartInteract;
  OnInteractiveActorEvent onStopInteract;
  OnVoidEvent onCompleteStop;
  OnVoidEvent onAvailable;

  // Gathered at the first call. Private ones of other objects are left out.
  const std::vector<Ref<IInteractiveProcessor>>& Processors();
  // All processors are; so both hold for an object without any.
  bool Available();
  bool Completed() override;
  // The least that a processor asks for.
  int32_t MinActors();
  // A plain read of the flag. Neither availability nor completion enters into it, so an object can
  // be visible and still refuse use.
  bool Visible() const { return visible_; }
  bool Interactable() const { return interactable_; }
  // Without rules, and without telling anybody.
  void AssignVisible(bool visible) { visible_ = visible; }
  void AssignInteractable(bool interactable) { interactable_ = interactable; }

  // Use.
  bool GetAvailable() override { return Available() && !Completed(); }
  // Compares teams only and asks no processor. With team 2, asking 2 passes and asking 1 doesn't;
  // with team -1 both pass. The argument's type picks the overload, so a team has to be passed as
  // an integer and an actor as a pointer.
  bool GetAvailable(int64_t asking) override { return asking == team || team == -1; }
  bool GetAvailable(IActor* actor) override;
  bool IsBeingUsed(IActor* actor) override;
  void SetVisible(bool visible) override;
  void SetInteractable(bool interactable) override;
  void StartInteract(IActor* actor, Clamper* multiplier) override;
  void StartInteractReceive(IActor* actor, Clamper* multiplier) override;
  void RepeatInteract(IActor* actor) override;
  void StopInteract(IActor* actor) override;
  void StopInteractReceive(IActor* actor) override;
  // Of all actors, the last one first.
  virtual void StopInteractions();
  void CompleteNet() override;
  void ForceTime(float percent) override;
  void ForceState(InteractiveState* state) override;
  void SpeedDown(float factor) override;
  void SpeedUp(float factor) override;
  void Insta(bool on) override;

  // What it is.
  std::string Name() override;
  std::string Id() override { return id; }
  void SetId(const std::string& value) override { id = value; }
  // Null once the object is destroyed, so callers have to check the result. Point() and
  // WorldPoint() make no such test.
  engine::Transform* Transform() override { return IsDestroyed() ? nullptr : transform; }
  engine::Transform* Point() override { return point ? point.Get() : transform; }
  int32_t Team() override { return team; }
  int32_t Counter() override { return counter; }
  // Stores the number and raises no event, so whoever shows the counter has to read it again.
  void SetCounter(int32_t value) override { counter = value; }
  // Taken from the list of actors rather than counted separately, so the two can't drift apart.
  int32_t ActorsCount() override { return static_cast<int32_t>(actors_.size()); }
  int32_t AnimationType() override { return animationType; }
  bool IgnoreRaycast() override { return ignoreRaycast; }
  bool IsSingleUse() override { return singleUse; }
  bool Hasten() override { return hasten; }
  bool Repair() override { return repair; }
  bool Heavy() override { return heavy; }
  bool Electronic() override { return electronic; }
  bool Scary() override { return scary; }
  bool Loud() override { return loud; }
  bool Static() override { return isStatic; }
  bool PickUp() override { return pickUp; }
  bool HasCounter() override { return hasCounter; }
  bool ManagedByWindow() override;
  bool UseOnPickup() override { return useOnPickup; }
  void SetUseOnPickup(bool use) override { useOnPickup = use; }
  SpawnType Type() override { return type; }
  SoundEventsContainerMono* SoundEventsContainer() override { return sounds; }
  std::string TutorialObjectId() override { return tutorialObjectId; }
  void SetTutorialObjectId(const std::string& value) override;

  // Its context button.
  void OnClick() override;
  int32_t ActorsCountMax() override { return maxActors; }
  std::string Icon() override { return icon; }
  std::string IconBG() override { return iconBg; }
  std::string IconBorder() override { return iconBord; }
  // Takes effect at the next call of IconBorder(); no event tells those who have read the old
  // path.
  void SetIconBorder(const std::string& path) { iconBord = path; }
  std::string TextKey() override { return textKey; }
  bool HideOnStart() override { return hideOnStart; }
  // Hands out the public field itself, so handlers added here and handlers added to the field
  // share one list. The reference is good only as long as this object lives.
  OnVoidEvent& OnComplete() override { return onComplete; }
  OnInteractiveActorEvent& OnStartInteract() override { return onStartInteract; }
  OnInteractiveActorEvent& OnStopInteract() override { return onStopInteract; }
  OnVoidEvent& OnCompleteStop() override { return onCompleteStop; }
  // Unlike onComplete and its neighbours, the field behind this one is private, so outside code
  // reaches it only through the accessor.
  engine::Event<float>& OnUpdate() override { return onUpdate_; }
  // The stored value, not one asked of the processors, so somebody who subscribes to OnUpdate()
  // late can still start from it.
  float Progress() override { return progress_; }
  engine::Event<float>& OnChanceChange() override { return onChanceChange_; }
  engine::Event<bool>& OnInteractable() override { return onInteractable_; }
  engine::Event<bool>& OnSetVisible() override { return onSetVisible_; }
  engine::Event<>& OnDestroyObject() override { return onDestroyObject_; }
  engine::Event<const std::string&>& OnSetAsTutorial() override { return onSetAsTutorial_; }
  engine::Event<IActor*, bool, float>& OnProcessorMiniGameInterval() override { return onMiniGameInterval_; }
  engine::Event<IActor*, bool>& OnProcessorMiniGameInteract() override { return onMiniGameInteract_; }
  // These raise an error.
  engine::Vector3 Pos3D() override;
  engine::Color FillColor() override;
  engine::Color OwnerColor() override;
  engine::Event<float>& OnSetProgressLabel() override;
  engine::Event<int32_t, const std::string&>& OnTriggered() override;

  // Its marker, which only its own team sees.
  bool ShowOnMap() override;
  void SetShowOnMap(bool show) override;
  int32_t MapLevel() override { return 0; }
  bool IsMyPoint() override { return false; }
  // Fixed, and independent of isStatic, which Static() reports.
  bool IsMapStatic() override { return true; }
  std::string Text() override { return Name(); }
  std::string MapIcon() override { return icon; }
  engine::Transform* WorldPoint() override { return transform; }
  // Follows `point` when that is set, while WorldPoint() keeps to the object's own transform, so
  // the two can differ.
  engine::Transform* MapPoint() override { return Point(); }
  float Angle() override { return 0; }

  // For bots.
  std::string TypePoint() override { return typePointAI; }
  engine::Transform* TransformInterest() override;
  engine::Vector3 PointInterest() override;
  Clamper* WaitAfterExecute() override { return waitAfterExecute; }
  void SetWaitAfterExecute(Clamper* wait) override { waitAfterExecute = wait; }
  float WeightFactor() override { return weightFactor; }
  void SetWeightFactor(float factor) override { weightFactor = factor; }
  // Constant, so through this call bots never see the object as finished, whatever Completed()
  // says. Code that needs the real state has to ask Completed() or GetAvailable().
  bool GetCompleted() override { return false; }
  bool Execute(IAI* ai) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  // The return type is deduced from the body, so it can be called only below its definition in the
  // same source file.
  auto LivingProcessors();
  void Listen(IInteractiveProcessor* processor);
  Routine Initialize();
  bool MayBecome(bool visible);
  // With maxActors 2, one actor gives 1 >= 2, not full, and a second gives 2 >= 2, full. The first
  // test is what makes 0 unlimited: without it 0 >= 0 would call an empty object full. std::ssize
  // keeps the comparison signed.
  bool IsFull() const { return maxActors > 0 && std::ssize(actors_) >= maxActors; }
  void OnProcessorUpdate(float progress);
  void OnProcessorCompleteSender();
  void OnProcessorComplete(const std::vector<Ref<IActor>>& actors);
  void OnSetAvailabilityReaction();

  std::vector<Ref<IActor>> actors_;  // in the order of their starts
  std::vector<Ref<IInteractiveProcessor>> processors_;
  // Kept apart from processors_ being empty, because an object without processors has an empty
  // list after gathering too.
  bool hasGathered_ = false;
  // Both flags start false, so the object counts as hidden and not interactable until something
  // sets them.
  bool interactable_ = false;
  bool visible_ = false;
  Link<IAlertPoint> alertPosition_;
  Link<IUnitController> current_;
  float progress_ = 0;
  engine::Event<float> onUpdate_;
  engine::Event<float> onChanceChange_;
  engine::Event<bool> onInteractable_;
  engine::Event<bool> onSetVisible_;
  engine::Event<> onDestroyObject_;
  engine::Event<const std::string&> onSetAsTutorial_;
  engine::Event<IActor*, bool, float> onMiniGameInterval_;
  engine::Event<IActor*, bool> onMiniGameInteract_;
};

}  // namespace Morvik

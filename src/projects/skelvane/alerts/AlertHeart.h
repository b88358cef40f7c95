#pragma once

#include <string>
#include <vector>

#include "combat/alerts/IAlertPoint.h"
#include "core/messages/ISubscriber.h"
#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"

namespace Morvik {

// On the root of a unit. If that is a hunter, survivors hear a heartbeat that quickens as he comes closer.
class AlertHeart : public BehaviourBase, public virtual IAlertPoint, public virtual ISubscriber {
 public:
  // Seconds before a pair of beats, and between the two. Both grow with the distance.
  Ref<Clamper> frequency = New<Clamper>(0.f, 0.5f, 3.f);
  Ref<Clamper> delay = New<Clamper>(0.f, 0.1f, 0.4f);
  Ref<Clamper> distance = New<Clamper>(0.f, 3.f, 60.f);  // metres, as perceived; silent at `max`
  OnBoolEvent onAlert;                                   // each beat
  Ref<engine::Transform> uiPoint;                        // left out, its own

  std::string Id() override { return "AlertHeart"; }
  AlertType Type() override { return AlertType::AlertSense; }
  AlertSource Source() override { return AlertSource::Man; }
  std::string Name() override;
  std::string Icon() override { return {}; }
  engine::Transform* UIPoint() override { return uiPoint ? uiPoint.Get() : transform; }
  engine::Color Color() override { return {1, 1, 1, 1}; }
  std::string Text() override { return {}; }
  float Time() override { return 0; }
  bool Interactable() const { return false; }
  bool isMapObject() const { return false; }
  OnBoolEvent& OnAlert() override { return onAlert; }
  // None of these is ever raised.
  OnVoidEvent& OnAlertStop() override { return onAlertStop_; }
  engine::Event<engine::Transform*>& OnAlertTransform() override { return onAlertTransform_; }
  engine::Event<engine::Transform*>& OnInteract() override { return onInteract_; }
  engine::Event<>& OnDestroyObject() override { return onDestroyObject_; }
  void Alert(float, float) override {}
  // These raise an error: a heartbeat isn't raised and stopped over the network.
  bool TriggerAlways() override;
  void SetTriggerAlways(bool always) override;
  void AlertStop() override;
  void AlertReceive(bool stop) override;

  std::string Description() override { return "AlertHeart"; }
  void SetDescription(const std::string&) override {}
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenDestroyed() override { onDestroyObject_(); }
  void WhenStarted() override;

 private:
  Routine FollowDistance();
  void Measure();
  Routine Beat();
  void OnAbilityBegin(const std::string& ability);
  void ResetErrorAfter(float seconds);
  Routine ResetError(float seconds);

  float distanceError = 0;   // metres added to the true distance
  bool ignoreReset = false;  // while the survivor concentrates
  OnVoidEvent onAlertStop_;
  engine::Event<engine::Transform*> onAlertTransform_;
  engine::Event<engine::Transform*> onInteract_;
  engine::Event<> onDestroyObject_;
};

}  // namespace Morvik

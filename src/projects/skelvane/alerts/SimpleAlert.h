#pragma once

#include <cstdint>
#include <string>

#include "combat/alerts/IAlertPoint.h"
#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"

namespace Morvik {

class ISettingsContainer;
class IUnitController;

// An alert point on a map, or directly below a unit. Every few seconds it draws whether its noise is heard.
class SimpleAlert : public BehaviourBase, public virtual IAlertPoint {
 public:
  std::string id;  // a unit gives those of its own theirs, before they start
  Ref<Clamper> probability = New<Clamper>(0.f, 0.05f, 1.f);
  Ref<Clamper> alert = New<Clamper>(0.f, 0.05f, 1.f);  // its readiness; with a stat set, the stat Alert
  std::string text = "alert.fear.text";
  std::string myText = "alert.fear.text.my";  // for the player who has made the noise
  engine::Color color{1, 0, 0, 1};
  Ref<engine::Transform> uiPoint;
  float time = 3;
  float interval = 5;  // seconds between checks
  OnBoolEvent onAlert;
  OnVoidEvent onAlertStop;
  std::string icon = "alerts.fear.icon";

  std::string Id() override { return id; }
  void SetId(const std::string& value) { id = value; }
  AlertType Type() override { return AlertType::AlertInPoint; }
  AlertSource Source() override { return AlertSource::None; }
  std::string Name() override;
  std::string Icon() override { return icon; }
  engine::Transform* UIPoint() override { return uiPoint ? uiPoint.Get() : transform; }
  engine::Color Color() override { return color; }
  std::string Text() override { return text; }
  float Time() override { return time; }
  bool isMapObject() const { return true; }
  // It belongs to the local player's unit.
  bool IsMine() const { return isMine_; }
  void SetIsMine(bool mine) { isMine_ = mine; }
  int64_t Team() const { return team_; }
  void SetTeam(int64_t team) { team_ = team; }
  bool TriggerAlways() override { return triggerAlways_; }
  void SetTriggerAlways(bool always) override { triggerAlways_ = always; }
  // For editors; it changes nothing.
  bool TriggerOnce() const { return triggerOnce_; }
  void SetTriggerOnce(bool once) { triggerOnce_ = once; }
  Clamper* AdditionProbability() const { return additionProbability_; }
  void SetAdditionProbability(Clamper* addition) { additionProbability_ = addition; }
  // A copy, with the addition.
  Clamper* Probability() const;

  OnBoolEvent& OnAlert() override { return onAlert; }
  OnVoidEvent& OnAlertStop() override { return onAlertStop; }
  engine::Event<engine::Transform*>& OnAlertTransform() override { return onAlertTransform_; }
  engine::Event<engine::Transform*>& OnInteract() override { return onInteract_; }
  engine::Event<>& OnDestroyObject() override { return onDestroyObject_; }

  void Alert(float delay, float shownFor) override;
  void AlertStop() override;
  void AlertReceive(bool stop) override;
  // One draw: whether the noise is heard.
  virtual bool Check();

  static void Describe(engine::Type& type);

 protected:
  // Alerts that have their own call these as well.
  void WhenStarted() override;
  void WhenDestroyed() override;
  // A stat of its unit; none without a unit or its stats.
  Clamper* UnitSetting(SettingName name);

  Link<IUnitController> unit;  // of the object above

 private:
  Routine Live();
  Routine AlertAfter(float delay);
  void Announce(IUnitController* current);

  bool isMine_ = false;
  bool triggerAlways_ = false;
  bool triggerOnce_ = false;
  int64_t team_ = 0;
  Ref<Clamper> additionProbability_ = New<Clamper>(0.f);
  Link<ISettingsContainer> settingsContainer_;
  engine::Event<engine::Transform*> onAlertTransform_;
  engine::Event<engine::Transform*> onInteract_;
  engine::Event<> onDestroyObject_;
};

}  // namespace Morvik

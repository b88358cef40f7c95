#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace engine {
class SphereCollider;
}

namespace Morvik {

class ColliderInfo;
class DataGameEvents;
class PController;
class Recruiter;

// The reach of a person. A member fights those of other crowds, one for one; a leader picks up gifts and
// bonuses; and both damage what can be broken.
class Attacker : public BehaviourBase {
 public:
  float time = 0.2f;    // seconds between two contacts that count
  bool force = true;    // without, members of weaker crowds are taken over instead of killed
  float DelayTime = 0;  // when he attacked last, or joined

  engine::SphereCollider* Collider() const { return collider_; }
  void SetCollider(engine::SphereCollider* collider);
  // The crowd to which he belongs, and its leader; a leader's own sphere has no owner.
  Morvik::Recruiter* Recruiter() const { return recruiter_; }
  void SetRecruiter(Morvik::Recruiter* recruiter);
  PController* Owner() const { return owner_; }
  void SetOwner(PController* owner);
  DataGameEvents* Events();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenTriggerEntered(engine::Collider* other) override;
  void WhenTriggerLeft(engine::Collider* other) override;

 private:
  bool IsLeader() const;
  // These answer whether the contact is settled. Otherwise it may count a little later.
  bool Meet(engine::Collider* touched);
  bool Touch(ColliderInfo* other);
  bool Fight(ColliderInfo* other);
  void Crash(ColliderInfo* obstacle);
  Routine MeetAgain();

  Link<engine::SphereCollider> collider_;
  Link<Morvik::Recruiter> recruiter_;
  Link<PController> owner_;
  Link<PController> pController_;
  Link<DataGameEvents> events_;
  std::vector<Ref<engine::Collider>> unsettled_;  // still in reach
  Routine meeting_;
};

}  // namespace Morvik

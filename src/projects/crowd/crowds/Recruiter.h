#pragma once

#include <string>
#include <vector>

#include "projects/crowd/match/BehaviourBrask.h"

namespace engine {
class Material;
class SphereCollider;
}  // namespace engine

namespace Morvik {

namespace BOTS {
class AIBrask;
}

class ColliderInfo;
class CustomizerCrowd;
class DataEffectCrowd;
class DataUnitCrowd;
class IEffectSettings;
class ISoundSettings;
class PlayerCrowd;
class TopDownPController;

// Draws the people whom its sphere touches into the crowd, and gives each a place in the rings around the
// leader. It also carries out the death of other crowds.
class Recruiter : public BehaviourBrask {
 public:
  int32_t positionsInLine = 12;  // of the innermost ring, less one
  float positionsSize = 1.85f;   // metres from ring to ring

  // Finds its leader and its sphere.
  void Init();
  void SetData(DataUnitCrowd* dataUnit, engine::Material* material);

  // Makes a person a member, and answers his place; none when he can't be had. `attack` also takes the
  // members of weaker crowds.
  engine::Transform* SetMine(ColliderInfo* other, bool attack);
  // This crowd has killed another one. With `force` its leader dies too.
  void Kill(ColliderInfo* other, BOTS::AIBrask* targetAI, PlayerCrowd* targetPlayer, bool attack, bool force);
  int32_t Kills() const { return kills_; }

  // A free place, the nearest one first.
  engine::Transform* NextPosition();
  // Gives a place back.
  void Remove(engine::Transform* place);

  engine::SphereCollider* Collider() const { return collider_; }
  void SetCollider(engine::SphereCollider* collider);
  TopDownPController* PController() const { return pController_; }
  void SetPController(TopDownPController* controller);
  PlayerCrowd* Player() const { return player_; }
  void SetPlayer(PlayerCrowd* player);
  BOTS::AIBrask* AI();
  CustomizerCrowd* Customizer();
  void Vibrate(int64_t milliseconds);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenTriggerEntered(engine::Collider* other) override;

 private:
  struct Place {
    Ref<engine::Transform> transform;
    bool isFree;
  };

  void CreatePoint();
  engine::Transform* PointsRoot();
  void ChooseEffects();
  // Whether a member may be taken from the crowd that he belongs to, which loses him then.
  bool Steal(BOTS::AIBrask* member);
  void SendTo(engine::Transform* place, BOTS::AIBrask* member);
  void Dress(ColliderInfo* member);
  void Count(const std::string& counter);
  void TellRecruit(bool wasPlayers);
  void TellKill(ColliderInfo* other, PlayerCrowd* target);

  std::vector<Place> places_;  // in the order of their creation, which is from the inside outwards
  Ref<engine::Transform> pointsRoot_;
  int32_t currentCount_ = -1;
  int32_t currentLine_ = 1;
  int32_t kills_ = 0;
  bool vibrate_ = false;
  Ref<DataUnitCrowd> dataUnit_;
  Ref<engine::Material> material_;
  Ref<DataEffectCrowd> dataKillEffect_;
  Link<engine::SphereCollider> collider_;
  Link<TopDownPController> pController_;
  Link<PlayerCrowd> player_;
  Link<ColliderInfo> colliderInfo_;
  Link<IEffectSettings> effectSettings_;
  Link<ISoundSettings> soundSettings_;
  Link<BOTS::AIBrask> ai_;
  Link<CustomizerCrowd> customizer_;
};

}  // namespace Morvik

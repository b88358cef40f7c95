/*
 * Measures a city with ten crowds of people, against bare Bullet and against the same city without
 * attempts to fight. FullCity builds the people through the game's own bot dispatcher, then steers
 * the ten leaders and draws whole client frames. BareTriggers copies the place and team of each
 * person once, so the city must be finished before it is built. After that the two share nothing
 * and advance side by side in steps of 0.02 seconds.
 */
#include <btBulletCollisionCommon.h>

#include <cmath>
#include <deque>
#include <limits>
#include <vector>

#include "Compare.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "engine/files/DataFolder.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Log.h"
#include "engine/scene/Client.h"
#include "projects/crowd/bots/AIBrask.h"
#include "projects/crowd/bots/AIDispatcherSingle.h"
#include "projects/crowd/crowds/Attacker.h"
#include "projects/crowd/crowds/ColliderInfo.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/crowds/Recruiter.h"
#include "projects/crowd/crowds/TopDownPController.h"
#include "projects/crowd/data/objects/DataUnitCrowd.h"
#include "projects/crowd/match/GameManagerCrowd.h"
#include "ui/pages/IUI.h"

namespace Morvik {
namespace {

using engine::Vector3;

// With their leaders and the neutrals these make 10 * (1 + 250) + 330 = 2,840 people. The number
// of teams is also a bit position in BareTriggers, so it must stay small enough for 2 << teams to
// fit an int.
constexpr int32_t teams = 10;
constexpr int32_t members = 250;
constexpr int32_t neutrals = 330;
constexpr float reach = 2;

// The city with ten crowds that run in circles, none of which can hurt another. So wherever two of them
// overlap, their members try again and again to fight.
class FullCity {
 public:
  // Client::Run counts seconds, while the Run of this class counts frames. With triesToFight off,
  // the people and their movement stay the same, and just the attackers' times differ.
  explicit FullCity(bool triesToFight = true) {
    engine::LogRecorder unheard;
    client_.scenes.Load("boot");
    client_.Run(3);
    auto* bots = BehaviourBase::AIDispacther<AIDispatcherSingle>();
    // Both are set before StartGame, since the loops below make the bots and the neutrals
    // themselves, in fixed numbers.
    bots->botsCount = 0;
    bots->spawnNeutrals = false;
    bots->StartGame();
    DataUnitCrowd* neutral = ExtensionsBase::GetDatas<DataUnitsCrowd>(ReferenceType::Units)->Neutral();
    for (int32_t team = 0; team < teams; team++) {
      ColliderInfo* leader = bots->InstantiateBotToPool(-1, neutral);
      leader->transform->SetPosition(Middle(team));
      // Team 0 belongs to the player and goes through PrepareToBattle. The other nine are bots
      // whose AI is switched off, so that it does not steer against the axis that Run sets.
      if (team == 0) {
        BehaviourBase::GameManager()->PrepareToBattle(leader->object, "units.casual", true, 0);
      } else {
        bots->SetBot(leader, team, neutral);
        leader->AI()->SetEnabled(false);
      }
      leaders_.push_back(leader);
      people_.push_back(leader);
    }
    client_.Run(0.1);
    for (int32_t team = 0; team < teams; team++) {
      for (int32_t i = 0; i < members; i++) {
        ColliderInfo* member = bots->InstantiateBot(-1, neutral);
        // All 250 members start on the very spot of their leader; the frames at the end of the
        // constructor give them time to spread.
        member->transform->SetPosition(Middle(team));
        leaders_[team]->Player()->Recruiter()->SetMine(member, false);
        people_.push_back(member);
      }
    }
    for (int32_t i = 0; i < neutrals; i++) people_.push_back(bots->InstantiateBot(-1, neutral));
    for (ColliderInfo* person : people_) {
      if (!triesToFight) person->Attacker()->time = std::numeric_limits<float>::max();
    }
    // Two seconds of game time pass before anything is measured or copied into BareTriggers.
    Run(100);
  }

  void Run(int32_t frames) {
    // Two cities can exist at once, so each must make its own client the current one before it
    // touches its people.
    engine::Client::Scope scope(client_);
    engine::LogRecorder unheard;
    for (int32_t i = 0; i < frames; i++) {
      time_ += 0.02f;
      for (ColliderInfo* leader : leaders_) {
        // The shield is set again before each frame, so that the crowds keep their size however
        // long the benchmark runs.
        leader->Player()->SetShield(true);
        // All leaders get the same direction, which turns once in 2 * pi seconds, or about 314
        // frames.
        leader->PController()->SetAxis(std::cos(time_), std::sin(time_));
      }
      client_.Frame(0.02);
    }
  }

  const std::vector<Ref<ColliderInfo>>& People() const { return people_; }

 private:
  // Two rows of five crowds, 18 apart within a row and 50 between the rows. Team 7 has column 7 %
  // 5 = 2 and row 7 / 5 = 1, which gives x = 0 and z = 25.
  static Vector3 Middle(int32_t team) {
    return {static_cast<float>(team % 5) * 18 - 36, 0, static_cast<float>(team / 5) * 50 - 25};
  }

  engine::Client client_{{.project = "crowd"}};
  std::vector<Ref<ColliderInfo>> leaders_;
  std::vector<Ref<ColliderInfo>> people_;
  float time_ = 0;
};

// Bullet alone, with the triggers by which these people touch each other, and as many steps.
class BareTriggers {
 public:
  explicit BareTriggers(const FullCity& city) {
    // Bullet then looks for new pairs once per step instead of at each single move, which suits a
    // world where everything moves.
    broadphase_.m_deferedcollide = true;
    for (ColliderInfo* person : city.People()) {
      const int32_t team = person->PController()->Team();
      // The world keeps a pointer to each object, and a deque does not move its elements when it
      // grows at the end.
      btCollisionObject& object = objects_.emplace_back();
      object.setCollisionShape(&sphere_);
      object.setCollisionFlags(btCollisionObject::CF_NO_CONTACT_RESPONSE);
      const Vector3& place = person->transform->Position();
      // One height for all, so that only the distance on the ground decides who touches whom.
      places_.push_back({place.x, 1, place.z});
      object.getWorldTransform().setOrigin(places_.back());
      // Neutral people only meet crowds.
      const int own = team < 0 ? 1 << teams : 1 << team;
      // Team 3 gets group 8 and mask 2047 & ~8 = 2039: all other crowds and the neutrals, but not
      // its own people. A neutral gets group 1024 and mask 1023, so neutrals pass each other by.
      world_.addCollisionObject(&object, own, ((2 << teams) - 1) & ~own);
    }
  }

  void Run(int32_t frames) {
    for (int32_t frame = 0; frame < frames; frame++) {
      time_ += 0.02f;
      // A circle of radius 8, whose direction of movement is the cosine and sine that FullCity
      // gives its leaders.
      const btVector3 way(8 * std::sin(time_), 0, -8 * std::cos(time_));
      // Everybody is shifted alike from the copied place, so nobody moves relative to the others,
      // yet Bullet has to update all bounds and test the pairs again.
      for (size_t i = 0; i < objects_.size(); i++)
        objects_[i].getWorldTransform().setOrigin(places_[i] + way);
      world_.performDiscreteCollisionDetection();
    }
  }

 private:
  btDefaultCollisionConfiguration configuration_;
  btCollisionDispatcher dispatcher_{&configuration_};
  btDbvtBroadphase broadphase_;
  btCollisionWorld world_{&dispatcher_, &broadphase_, &configuration_};
  btSphereShape sphere_{reach};
  std::deque<btCollisionObject> objects_;
  std::vector<btVector3> places_;
  float time_ = 0;
};

// The city comes first because the triggers are read from it. Each measured run covers ten frames
// on both sides.
void TenFullCrowds(benchmark::State& state) {
  FullCity city;
  BareTriggers bare(city);
  constexpr int32_t frames = 10;
  Compare(
      state, frames, [&] { city.Run(frames); }, [&] { bare.Run(frames); });
}
COMPARISON(TenFullCrowds);

// What these attempts cost: the twin is the same city where nobody makes any.
void TenFullCrowdsThatMayNotFight(benchmark::State& state) {
  FullCity city, peaceful(false);
  constexpr int32_t frames = 10;
  Compare(
      state, frames, [&] { city.Run(frames); }, [&] { peaceful.Run(frames); });
}
COMPARISON(TenFullCrowdsThatMayNotFight);

}  // namespace
}  // namespace Morvik

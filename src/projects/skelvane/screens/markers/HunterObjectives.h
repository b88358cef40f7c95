#pragma once

#include <optional>
#include <string>
#include <vector>

#include "projects/skelvane/screens/markers/ObjectiveFinder.h"

namespace Morvik {

class IDamageProcessor;

// Leads a hunter to one survivor until he sees somebody, wherever that one goes meanwhile. Whom he has
// knocked down comes first, and then whom he has wounded.
class HunterObjectives : public ObjectiveFinder {
 public:
  std::string victimSign;            // at whoever he has knocked down
  std::string preySign;              // at a survivor, unless he opens a cage or a way out
  std::vector<std::string> waysOut;  // what they do once there is power

  std::optional<Objective> Next(IUnitController* unit) override;
  // Whether he should answer a cry from there: that of whom he follows, or of somebody much nearer, whom he
  // follows from then on.
  bool Heeds(const engine::Vector3& cry);
  // Keeps to that player until he is caught or gets away. False if he can't be caught now.
  bool Follow(const std::string& playerId);
  // Whom he has before him, or else to whom the arrow has led last.
  IUnitController* Prey() const { return seen_ ? seen_ : led_; }
  // Whom the player has chosen, whoever else is before him, or else the same.
  IUnitController* Chosen() const;
  // Whom he follows or has before him.
  std::optional<engine::Vector3> PlaceOfPrey() const;
  // To whom the arrow has led last, also while it leads to where he can bar her way out.
  std::optional<engine::Vector3> PlaceOfLed() const;

  static void Describe(engine::Type& type);

 private:
  struct WayOut {
    engine::Vector3 place;
    float length;  // of the way there, in metres
    std::string icon;
  };

  void LeadTo(IUnitController* next, bool isNews, const std::string& warning = "");
  IUnitController* Victim(IUnitController* unit, IUnitController* seen);
  void WatchBlows(IUnitController* unit);
  void OnBlow(IDamageProcessor* target, bool ignoreArmor);
  void WatchWounds();
  bool IsChasing() const;
  std::optional<float> WayToWounded();
  bool IsCovered(IUnitController* survivor) const;
  IUnitController* SeenPrey(const std::optional<float>& wayToWounded);
  void Remember(IUnitController* seen);
  bool IsMuchNearer(IUnitController* other);
  void ChoosePrey(IUnitController* unit, bool isChase);
  std::optional<WayOut> WayOutOf(IUnitController* survivor);
  static float ReachWhile(IUnitController* survivor, float metres);
  std::optional<Objective> MeetingPlace(IUnitController* survivor);
  std::optional<Objective> ExitToGuard();
  bool GetsAway(IUnitController* survivor);
  IUnitController* StoppableLeaver();
  bool LiesBehind(IUnitController* other);
  void TurnTo(IUnitController* next, const std::string& warning);
  bool SeeksInVain(float effort);
  IUnitController* OpenerNear(const engine::Vector3& place, float inTime);
  IUnitController* BestPrey(const engine::Vector3& from, float least, bool onScreen = false);
  float EffortFor(IUnitController* survivor, const engine::Vector3& from);

  Link<IUnitController> hunter_;  // whose blows are watched
  Link<IUnitController> struck_;  // by his last one
  Link<IUnitController> prey_;    // whom he follows, or has seen last
  Link<IUnitController> led_;     // to whom the arrow has led him last
  Link<IUnitController> chosen_;  // by the player himself
  Link<IUnitController> chased_;  // whom he has had in view for a while
  Link<IUnitController> seen_;    // who was in view a moment ago
  Link<IUnitController> nearer_;  // whom he saw further away then, but before whom he follows
  Link<IUnitController> sought_;  // whom he has followed since then without seeing anybody
  float chasedUntil_ = 0, seenSince_ = 0, soughtSince_ = 0, ledSince_ = 0;
  std::optional<float> guardsSince_;           // an open way out
  float least_ = 0;                            // the effort for whom he seeks, when he was last much nearer
  std::vector<Link<IUnitController>> unhurt_;  // a moment ago
  bool hasExit_ = false;                       // the survivors can use a way out
  bool hasStrayed_ = false;                    // he has had another one in view since the arrow led him
};

}  // namespace Morvik

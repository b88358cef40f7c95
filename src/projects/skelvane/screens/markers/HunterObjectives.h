#pragma once

#include <optional>
#include <string>
#include <vector>

#include "projects/skelvane/screens/markers/ObjectiveFinder.h"

namespace Morvik {

class IAlertPoint;

// Shows a hunter whom he has to cage, then where they are about to get out, then who has just run out of his
// sight. Otherwise he follows one trail until he has been there or sees somebody: to a cage that they open,
// to a noise, or to a generator near one of them.
class HunterObjectives : public ObjectiveFinder {
 public:
  std::string victimSign;               // at whoever he has knocked down
  std::string preySign;                 // at whoever runs from him
  std::vector<std::string> quests;      // the first of them with something to do
  std::string work = "quests.fixMain";  // what they do until then
  float nearby = 7;                     // metres at which he has been somewhere
  float beside = 5;                     // and at a thing; further off, the HUD may cover it

  std::optional<Objective> Next(IUnitController* unit) override;

  static void Describe(engine::Type& type);

 private:
  struct Trail {
    enum class Kind { Work, Noise, Rescue };  // the surest last
    Kind kind;
    engine::Vector3 place;
    std::string sign;
    Link<IInterestPointAI> work{};
    Link<IAlertPoint> noise{};
  };

  std::optional<Objective> Victim();
  static bool IsOnScreen(const engine::Vector3& place);
  IUnitController* SeenPrey();
  std::optional<Objective> Chase();
  bool IsAhead(const engine::Vector3& place);
  void Follow(const Trail& next);
  void LookForRescue();
  void Listen();
  void LookForWork();

  std::optional<Trail> trail_;
  Link<IUnitController> prey_;  // whom he has seen last
  float lastSeen_ = 0;
};

}  // namespace Morvik

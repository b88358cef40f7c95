#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"
#include "data/references/ReferenceType.h"
#include "engine/maths/Vector3.h"
#include "projects/skelvane/screens/markers/WayAhead.h"

namespace engine {
class Image;
class Rectangle;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class IAlertPoint;
class IInterestPointAI;
class IUnitController;

// Leads a beginner among the survivors from one objective to the next, always to the nearest thing that is to
// be done, as long as no guide does. A way out that is open or nearly so comes before the others. An ally in
// a cage comes before that, and first aid for a wounded one, unless he can get out. It never leads past the
// hunter. While he is near, or between the player and all that is to be done, it turns red and leads away
// from him. A new hunter sees whom he has to cage, then where they are about to get out. Otherwise he follows
// one trail until he has been there or sees somebody: to a cage that they open, to a noise, or to a generator
// near one of them.
class ObjectivePointer : public BehaviourBase {
 public:
  Ref<engine::Rectangle> pointer;           // turns about the player's unit
  Ref<engine::Rectangle> icon;              // below it; stays upright, and shows what to do there
  std::vector<Ref<engine::Image>> painted;  // with these colours
  Ref<ColorGetter> wayColor, dangerColor;
  std::string dangerSign;                           // in place of what there is to do
  std::string victimSign;                           // at whoever the hunter has knocked down
  std::vector<std::string> waysOut;                 // the nearest thing of all of these comes first
  std::vector<std::string> quests;                  // else the first of them with something to do
  std::vector<std::string> work{"quests.fixMain"};  // else the nearest thing of these
  std::vector<std::string> hunterQuests;            // the first of them with something to do, for the hunter
  int64_t battlesCount = 5;                         // until he has played more than these
  float danger = 12;                                // metres that the hunter has to run to a survivor
  float nearby = 7;                                 // metres at which a hunter has been somewhere
  float beside = 5;                                 // and a thing; further off, the HUD may cover it
  float recognised = 3;                             // and a survivor which of the things around him is meant
  ReferenceGetter battles{ReferenceType::Longs, "longs.battles"};

  // Where the arrow leads, unless that is beside the player.
  const std::optional<engine::Vector3>& Goal() const { return goal_; }
  // Then the arrows of the noises would only confuse him.
  bool LeadsHunter() const { return leadsHunter_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;

 private:
  struct Trail {
    enum class Kind { Work, Noise, Rescue };  // the surest last
    Kind kind;
    engine::Vector3 place;
    std::string sign;
    Link<IInterestPointAI> work{};
    Link<IAlertPoint> noise{};
  };

  Routine Watch();
  bool IsNeeded(IUnitController* unit);
  static bool GuideLeads();
  void LeadSurvivor(IUnitController* unit);
  bool FindsWork(IUnitController* unit, const engine::Vector3& threat, float distance);
  void Flee(const engine::Vector3& threat);
  float HeadStart(const engine::Vector3& place, const engine::Vector3& threat);
  bool LeadsTowards(const engine::Vector3& place, const engine::Vector3& threat);
  std::optional<engine::Vector3> RefugeFrom(const engine::Vector3& threat);
  // These answer whether there is any.
  bool LeadToWork(IUnitController* unit);
  bool LeadToFirstOf(const std::vector<std::string>& ids, int32_t team);
  bool LeadToNearestOf(const std::vector<std::string>& ids, bool onlyOpen = false);
  bool LeadTo(IInterestPointAI* thing, const std::string& sign);
  IInterestPointAI* FirstAidFor(IUnitController* unit);
  IInterestPointAI* PrisonerFor(IUnitController* unit);
  static bool IsFetched(IInterestPointAI* thing, int32_t team);
  void LeadHunter(IUnitController* hunter);
  static bool IsAtWork(IUnitController* unit);
  bool LeadToVictim();
  bool SeesPrey();
  bool IsAhead(const engine::Vector3& place);
  void Follow(const Trail& next);
  void LookForRescue();
  void Listen();
  void LookForWork();
  void LeadToPlace(const engine::Vector3& place, const std::string& sign, float until);
  void EachFrame() override;

  std::optional<engine::Vector3> goal_;
  bool isFleeing_ = false;
  std::optional<engine::Vector3> refuge_;  // while he flees
  bool leadsHunter_ = false;
  std::optional<Trail> trail_;  // of the hunter
  WayAhead way_;
  Routine watch_;
};

}  // namespace Morvik

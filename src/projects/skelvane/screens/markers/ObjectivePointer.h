#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "projects/skelvane/screens/markers/WayAhead.h"

namespace engine {
class Image;
class Rectangle;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class IInterestPointAI;
class IUnitController;
class SignRoom;
class WayTrail;

// An arrow that leads a beginner to his next objective, as long as no guide does. Beside it are the finders
// of both sides, which know the way. It turns red while he has to flee.
class ObjectivePointer : public BehaviourBase {
 public:
  Ref<engine::Rectangle> pointer;           // turns about the player's unit
  Ref<engine::Rectangle> icon;              // beyond its tip; stays upright, and shows what to do there
  std::vector<Ref<engine::Image>> painted;  // with these colours
  Ref<WayTrail> trail;                      // to the same place
  Ref<ColorGetter> wayColor, dangerColor;
  Ref<SignRoom> signs;  // of things, beyond which it stands
  // Until he has played more than these on his side. The last map opens in his fifth.
  int64_t battlesCount = 10;

  // Where the arrow leads, unless that is beside the player.
  const std::optional<engine::Vector3>& Goal() const { return goal_; }
  // Then the arrows of the noises would only confuse him.
  bool LeadsHunter() const { return leadsHunter_; }
  // Whether its arrow stands in that direction of the screen, in degrees from the right.
  bool StandsAt(float angle) const;
  bool LeadsSurvivor() const { return leadsSurvivor_; }
  // It leads somewhere now, or the hunter sees somebody, but that isn't whoever is heard there.
  bool LeadsElsewhere(const engine::Vector3& noise) const;
  // Its arrow shows a hunter the way to whoever is heard there.
  bool LeadsTo(const engine::Vector3& noise) const;
  // That way on the screen; none if it doesn't.
  std::optional<engine::Vector2> WayTo(const engine::Vector3& noise) const;
  // Through which place its arrow leads to a noise: that itself, unless the arrow shows another way there
  // than the shortest one.
  engine::Vector3 NextPlaceTo(const engine::Vector3& noise) const;
  // It is a door or a barricade, or a part of one, which a hunter only passes on his way to his prey: neither
  // does that way lead through it, nor does he stand or run against it.
  bool LeavesAside(const engine::Transform* thing) const;
  // Whether a cry from there is for the player. A new hunter hears only those to which the arrow leads.
  bool Heeds(const engine::Vector3& cry);

  // Leads a survivor to the way out of that objective from now on, and of several things that come next to
  // this one, if he has chosen one. False if nothing can be done for it now.
  bool Follow(const std::string& objective, IInterestPointAI* thing = nullptr);
  // Leads a survivor to that prisoner first.
  void FollowTo(IInterestPointAI* cage);
  // Leads a hunter to that player from now on. False if he can't be caught now.
  bool FollowSurvivor(const std::string& playerId);
  // Then a tap may be the second half of a double one, which hits whatever has taken the place of the first.
  bool HasJustChosen() const;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;

 private:
  void TurnAtOnce();
  Routine Watch();
  bool IsNeeded(IUnitController* unit);
  static bool GuideLeads();
  void LeadOn(IUnitController* unit);
  void OfferOnlyOnWay(IUnitController* unit);
  static bool IsOffered(IUnitController* unit, const engine::Vector3& place);
  bool HasCryBeyond() const;
  void EachFrame() override;
  void StandBeyondSigns(const engine::Vector2& way);

  Link<IUnitController> unit_;  // whom it leads
  std::optional<engine::Vector3> goal_;
  engine::Vector2 direction_;  // of the arrow on the screen
  bool isOffered_ = false;     // the goal has a button with the same sign
  bool isFleeing_ = false;
  bool leadsHunter_ = false, leadsSurvivor_ = false;
  float chosenAt_ = -1;  // game time
  float beyond_ = 0;     // how far the signs keep it away
  WayAhead way_;
  Routine watch_;
};

}  // namespace Morvik

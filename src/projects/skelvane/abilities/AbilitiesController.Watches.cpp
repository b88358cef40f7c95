// The coroutines that last for the whole match, on the client that hosts the unit.

#include <algorithm>
#include <cmath>

#include "combat/impacts/IBuffInfo.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/StaticContainer.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "engine/scene/Transform.h"
#include "media/effects/ObjectControllerType.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityFeedback.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/abilities/effects/ObjectsContainer.h"
#include "projects/skelvane/data/abilities/AbilityMode.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/traps/ObjectController.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "ui/pages/Page.h"
#include "units/controllers/UnitCondition.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

constexpr engine::Color stenchColor{0, 0.29411766f, 0.015686275f, 1};
constexpr size_t mostClouds = 50;
// At 20 points the clouds reach 0.25 * 20 = 5 metres; from 56 points on, the limit of 14 holds.
constexpr float cloudSpreadPerPoint = 0.25f, widestCloudSpread = 14;  // metres

bool IsStillInMatch(IUnitController* unit) {
  return unit && !unit->PlayerHasState(PlayerState::Disconnected) &&
         !unit->PlayerHasState(PlayerState::Escaped);
}

}  // namespace

// The hunter's breath

Routine AbilitiesController::AbilityCoroutineAmbre() {
  // Asked only once: if the ability can't be used at this moment, the routine ends and doesn't try
  // again.
  const Ref<ReferenceAbility> ability = Available(AbilityId::ambre);
  if (!ability) co_return;
  co_await Seconds(2);
  const Ref<Settings> stats = ability->Settings();
  const float fullBreath = stats->Get(SettingName::DeltaTime)->current;
  const float warning = stats->Get(SettingName::TimeIn)->current;
  const Ref<IBuffInfo> buff = ActivateBuff("buffs.ambre", true, false);
  bool warned = false;
  dyspneaTime_ = fullBreath;
  while (true) {
    const bool working = unitController_->HasCondition({UnitCondition::Interaction});
    // The page of the clouds would hide the mini-game of his work, so he holds his breath until that is done.
    if (dyspneaTime_ <= 0 && !working) {
      Exhale(stats);
      dyspneaTime_ = fullBreath;
    }
    // Walking or working uses the breath up, and standing still brings it back at the same rate,
    // within 0 and fullBreath. Of 60 seconds, 20 of walking leave 40, and 10 of rest then make it
    // 50.
    dyspneaTime_ = working || IsSteering() ? std::max(0.0f, dyspneaTime_ - FrameTime())
                                           : std::min(fullBreath, dyspneaTime_ + FrameTime());
    AbilityFeedback::ShowProgress(buff, 1 - dyspneaTime_ / fullBreath);

    const bool warns = IsMine() && dyspneaTime_ > 0 && dyspneaTime_ <= warning;
    // The flag holds the last frame's answer, so the border is shown once on entering the warning
    // span and hidden once on leaving it, be it by rest or by running out.
    if (warns && !warned) AbilityFeedback::ShowBorder(stenchColor, warning);
    if (!warns && warned) AbilityFeedback::HideBorder();
    warned = warns;
    co_await FrameEnd();
  }
}

bool AbilitiesController::IsSteering() { return unitController_->GetAxis() != engine::Vector3::Zero(); }

void AbilitiesController::Exhale(Settings* ambre) {
  TimeBonusLogic* logic = Logic(LogicId::ambre);
  if (IsMine() && !GameManager()->EndCoroutineStarted())
    return AbilityFeedback::Publish(Message::RequestPage, {Page::MGCloud, ambre, logic->Counter()});
  // Nobody plays the mini-game, so its three rounds are drawn.
  int32_t successes = ExtensionMethods::GetRnd(3) > 0;
  // The rounds get harder: the first two pass on any number but 0, the last only on a 2. The
  // counter grows by 0 to 3.
  successes += ExtensionMethods::GetRnd(2) > 0;
  successes += ExtensionMethods::GetRnd(3) == 2;
  logic->IncrementCounter(successes);
}

// His clouds

Routine AbilitiesController::AbilityCoroutineCloud() {
  const Ref<ReferenceAbility> ability = Available(AbilityId::ambre);
  if (!ability) co_return;
  const Ref<Settings> stats = ability->Settings();
  clouds_ = FindClouds();  // a bot's may be those of its last host
  float counter = static_cast<float>(Logic(LogicId::ambre)->Counter());
  while (true) {
    // The more points, the shorter the pause: with an Accelerate of 0.01 and 30 points it is 1 -
    // 0.3 = 0.7 s.
    co_await Seconds(1 - stats->Get(SettingName::Accelerate)->current * counter);
    // Read again, as a breath during the pause may have raised it.
    counter = static_cast<float>(Logic(LogicId::ambre)->Counter());
    const float spread = std::min(widestCloudSpread, cloudSpreadPerPoint * counter);
    // Comes before the check for a new cloud, so old ones go even when none is added. At 0 points
    // the spread is 0, and clouds away from the very spot of the hunter disperse.
    DisperseClouds(spread, stats->Get(SettingName::TimeOut)->current * counter);
    // Also keeps a spread of 0 from DrawCloudPoint, which divides by it.
    if (counter <= 0 || clouds_.size() > mostClouds) continue;

    engine::Vector3 point;
    for (bool crowded = true; crowded;) {
      point = DrawCloudPoint(spread);
      crowded = HasCloudNear(point, stats->Get(SettingName::Spacing)->current);
      // The pause keeps a crowded place from holding up the frame; each new draw is made round
      // where the hunter stands by then.
      co_await Seconds(tick);
    }
    IObjectController* cloud =
        ObjectsContainer()->SpawnHost(ObjectControllerType::Stench, point, 0, unitController_);
    if (cloud) clouds_.push_back(As<ObjectController>(cloud));
  }
}

std::vector<Link<ObjectController>> AbilitiesController::FindClouds() {
  std::vector<Link<ObjectController>> found;
  // The namespace is needed: within this class the plain name means the method ObjectsContainer().
  auto* container = As<Morvik::ObjectsContainer>(StaticContainer::Get(StaticType::ObjectsContainer));
  if (!container) return found;
  for (ObjectController* each : container->Instances()) {
    if (each && each->Type() == ObjectControllerType::Stench && each->IsOwnedBy(unitController_))
      found.push_back(each);
  }
  return found;
}

void AbilitiesController::DisperseClouds(float spread, float delay) {
  // From the back, so that erasing one doesn't shift those still to be checked. Links that have
  // become empty leave the list with nothing to destroy.
  for (size_t i = clouds_.size(); i-- > 0;) {
    ObjectController* cloud = clouds_[i];
    if (cloud && cloud->transform->Position().DistanceTo(transform->Position()) <= spread) continue;
    if (cloud) ObjectsContainer()->DestroyHost(cloud->ID(), delay);
    clouds_.erase(clouds_.begin() + static_cast<ptrdiff_t>(i));
  }
}

// Within a circle round the hunter; while he walks, only ahead of him.
engine::Vector3 AbilitiesController::DrawCloudPoint(float spread) {
  const float along = ExtensionMethods::GetRndF(spread);
  // Half the width of the circle at that depth: with a spread of 5 and 3 metres along, acos(0.6)
  // gives a sine of 0.8, so the point may lie up to 4 metres aside.
  const float halfChord = spread * std::sin(std::acos(along / spread));
  const float aside = ExtensionMethods::GetRndF(halfChord, true);
  return transform->PointToWorld(
      {aside, 0.01f, IsSteering() ? along : ExtensionMethods::GetNegative_50x50(along)});
}

bool AbilitiesController::HasCloudNear(const engine::Vector3& point, float spacing) {
  return std::ranges::any_of(clouds_, [&](ObjectController* cloud) {
    return cloud && cloud->transform->Position().DistanceTo(point) < spacing;
  });
}

// The survivor's watch for somebody who comes round a corner

Routine AbilitiesController::AbilityCoroutineFromTheCorner() {
  constexpr float listLifetime = 5;  // seconds
  co_await Seconds(1);
  std::vector<Link<IUnitController>> watched = AllUnits();
  engine::Map<int32_t, float> hiddenTimes;  // by view id
  // Entries are made only here. A unit that joins later is not watched, and neither is this unit
  // itself, since the lookup below finds no entry for them.
  for (IUnitController* unit : watched) {
    if (IsStillInMatch(unit) && unit->ViewID() != ViewID()) hiddenTimes.set(unit->ViewID(), 0);
  }
  float clock = 0;
  while (true) {
    if (ReferenceAbility* ability = Available(AbilityId::fromTheCorner)) {
      clock += tick;
      if (clock >= listLifetime) {
        clock = 0;
        watched = AllUnits();
      }
      for (IUnitController* unit : watched) {
        float* hiddenTime = IsStillInMatch(unit) ? hiddenTimes.find(unit->ViewID()) : nullptr;
        if (hiddenTime) WatchForSurprise(ability, unit, *hiddenTime);
      }
    }
    co_await Seconds(tick);
  }
}

void AbilitiesController::WatchForSurprise(ReferenceAbility* ability, IUnitController* unit,
                                           float& hiddenTime) {
  if (!HasClearLineTo(unit)) {
    hiddenTime += tick;
    return;
  }
  Settings* stats = ability->Settings();
  // Any sighting clears the time, even one too early or too far away to surprise. With a DeltaTime
  // of 3, a unit hidden for 2 seconds starts from 0 again once it is seen.
  if (std::exchange(hiddenTime, 0.0f) < stats->Get(SettingName::DeltaTime)->current) return;
  if (DistanceTo(unit) >= stats->Get(SettingName::Radius)->current) return;
  // Must come before the use, which takes the target of an aimed ability from there.
  SetLastInteractedUnit(unit);
  UseAbilityHost(ability, AbilityMode::None);
}

std::vector<Link<IUnitController>> AbilitiesController::AllUnits() {
  std::vector<Link<IUnitController>> units;
  for (int32_t team : {HuntTeams::survivors, HuntTeams::hunter}) {
    std::vector<Ref<IUnitController>>* members = GameManager()->GetByTeam(team);
    if (!members) continue;
    for (IUnitController* unit : *members) units.push_back(unit);
  }
  return units;
}

}  // namespace Morvik

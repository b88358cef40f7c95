#include "projects/skelvane/screens/markers/ObjectivePointer.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "combat/alerts/IAlertPoint.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/InteractiveActor.h"
#include "combat/interaction/LocalUnit.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "economy/tutorials/DataTutorial.h"
#include "economy/tutorials/DataTutorials.h"
#include "economy/tutorials/ReferenceTutorialStep.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/colors/ColorGetter.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/match/BattlesPlayed.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/screens/markers/HunterObjectives.h"
#include "projects/skelvane/screens/markers/ItemAlert.h"
#include "projects/skelvane/screens/markers/SignRoom.h"
#include "projects/skelvane/screens/markers/SurvivorObjectives.h"
#include "projects/skelvane/screens/markers/WayTrail.h"
#include "projects/skelvane/screens/minigames/MiniGameWindow.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

constexpr float samePlace = 5;  // metres between a noise and whoever makes it

}  // namespace

// The HUD is hidden after each match, which ends its routines.
void ObjectivePointer::WhenEnabled() { TurnAtOnce(); }

// In place of at the next look.
void ObjectivePointer::TurnAtOnce() {
  watch_.Stop();
  Start(Watch(), &watch_);
}

// The nearest one changes rarely, and to find it takes a look at all of them.
Routine ObjectivePointer::Watch() {
  for (;;) {
    goal_.reset();
    isFleeing_ = leadsHunter_ = leadsSurvivor_ = false;
    IUnitController* unit = LocalUnit::Current();
    if (unit && IsNeeded(unit)) LeadOn(unit);
    const engine::Color color = (isFleeing_ ? dangerColor : wayColor)->Color();
    for (engine::Image* part : painted) ExtensionMethods::SafeSetColor(part, color);
    trail->color = color;
    EachFrame();  // or a new colour would show the old way for a frame, which may lead to the hunter
    co_await Seconds(0.25f);
  }
}

bool ObjectivePointer::IsNeeded(IUnitController* unit) {
  return BattlesPlayedBy(unit->Team()) <= battlesCount && !GuideLeads() && unit->Player() &&
         unit->Player()->IsWalking();
}

// He only says where to go in his last step of a match.
bool ObjectivePointer::GuideLeads() {
  auto* guide = ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, DataTutorials::mainId);
  ReferenceTutorialStep* step = guide ? guide->CurrentStep() : nullptr;
  return step && !step->HasTag("ShowObjective");
}

// Or a press that is meant for his victim would begin to break the door beside him.
void ObjectivePointer::OfferOnlyOnWay(IUnitController* unit) {
  auto* hands = As<InteractiveActor>(unit->Actor());
  if (!hands) return;
  hands->passes = [pointer = Link<ObjectivePointer>(this)](IInteractive* thing) {
    return pointer && pointer->LeavesAside(thing->Transform());
  };
}

void ObjectivePointer::LeadOn(IUnitController* unit) {
  // The HUD outlives the match, but a way that was begun in the last one would turn the arrow round.
  if (std::exchange(unit_, Link<IUnitController>(unit)) != unit) {
    way_ = WayAhead();
    OfferOnlyOnWay(unit);
  }
  leadsHunter_ = unit->Team() == HuntTeams::hunter;
  leadsSurvivor_ = !leadsHunter_;
  ObjectiveFinder* finder = object->Get<SurvivorObjectives>();
  if (leadsHunter_) finder = object->Get<HunterObjectives>();
  const std::optional<Objective> next = finder->Next(unit);
  if (!next) return;
  isFleeing_ = next->isFlight;
  if (next->place.DistanceTo(unit->Transform()->Position()) > next->until) goal_ = next->place;
  if (!icon) return;
  ExtensionMethods::SafeSetSprite(icon->object->Get<engine::Image>(), next->sign);
  isOffered_ = IsOffered(unit, next->place);
}

// An open exit in reach has a button with the same sign, on which this one would lie.
bool ObjectivePointer::IsOffered(IUnitController* unit, const engine::Vector3& place) {
  auto* actor = As<InteractiveActor>(unit->Actor());
  auto* thing = actor ? As<IInterestPointAI>(actor->Near()) : nullptr;
  return thing && thing->PointInterest() == place;
}

bool ObjectivePointer::LeadsElsewhere(const engine::Vector3& noise) const {
  std::optional<engine::Vector3> followed = goal_;
  if (leadsHunter_) {
    const auto* finder = object->Get<HunterObjectives>();
    followed = goal_ ? finder->PlaceOfLed() : finder->PlaceOfPrey();
  }
  return followed && followed->DistanceTo(noise) > samePlace;
}

bool ObjectivePointer::LeadsTo(const engine::Vector3& noise) const {
  return leadsHunter_ && goal_ && pointer->object->IsActive() && goal_->DistanceTo(noise) <= samePlace;
}

std::optional<engine::Vector2> ObjectivePointer::WayTo(const engine::Vector3& noise) const {
  return LeadsTo(noise) ? std::optional(direction_) : std::nullopt;
}

engine::Vector3 ObjectivePointer::NextPlaceTo(const engine::Vector3& noise) const {
  return (LeadsTo(noise) ? way_.Begun() : std::nullopt).value_or(noise);
}

// Its sign stands there in place of the arrow's own.
bool ObjectivePointer::HasCryBeyond() const {
  return signs && std::ranges::any_of(signs->transform->Children(), [this](engine::Transform* each) {
           auto* sign = each->object->IsActive() ? each->object->Get<ItemAlert>() : nullptr;
           IAlertPoint* cry = sign && sign->IsButton() ? sign->ShownNoise() : nullptr;
           return cry && LeadsTo(cry->UIPoint()->Position());
         });
}

bool ObjectivePointer::StandsAt(float angle) const {
  constexpr float width = 35;
  return pointer->object->IsActive() &&
         std::abs(engine::Maths::DeltaAngle(pointer->LocalEulerAngles().z, angle)) < width;
}

bool ObjectivePointer::LeavesAside(const engine::Transform* thing) const {
  return leadsHunter_ && object->Get<HunterObjectives>()->PlaceOfPrey() && WayAhead::IsBarrier(thing) &&
         !way_.LeadsSoonThrough(thing) && !WayAhead::IsFacing(thing);
}

bool ObjectivePointer::Heeds(const engine::Vector3& cry) {
  if (!leadsHunter_) return true;
  if (!object->Get<HunterObjectives>()->Heeds(cry)) return false;
  TurnAtOnce();
  return true;
}

bool ObjectivePointer::Follow(const std::string& objective, IInterestPointAI* thing) {
  if (!leadsSurvivor_ || !object->Get<SurvivorObjectives>()->Follow(objective, thing)) return false;
  chosenAt_ = engine::Client::Current().clock.Now();
  TurnAtOnce();
  return true;
}

void ObjectivePointer::FollowTo(IInterestPointAI* cage) {
  object->Get<SurvivorObjectives>()->FollowTo(cage);
  chosenAt_ = engine::Client::Current().clock.Now();
  TurnAtOnce();
}

bool ObjectivePointer::FollowSurvivor(const std::string& playerId) {
  if (!leadsHunter_ || !object->Get<HunterObjectives>()->Follow(playerId)) return false;
  TurnAtOnce();
  return true;
}

bool ObjectivePointer::HasJustChosen() const {
  constexpr float doubleTap = 0.7f;  // seconds
  return engine::Client::Current().clock.Now() < chosenAt_ + doubleTap;
}

void ObjectivePointer::EachFrame() {
  const bool isNeeded = goal_ && (isFleeing_ || !MiniGameWindow::IsAnyOpen());
  const engine::NavigationPath* way = nullptr;
  // Whoever flees may have to turn back.
  if (isNeeded) way = isFleeing_ ? way_.To(*goal_) : leadsHunter_ ? way_.After(*goal_) : way_.OnTo(*goal_);
  // A hunter who runs after somebody isn't sent back as soon as that one is out of his sight.
  IUnitController* prey = leadsHunter_ && !goal_ ? object->Get<HunterObjectives>()->Prey() : nullptr;
  if (prey) way_.After(prey->Transform()->Position());
  ExtensionMethods::SafeSetGOstate(pointer, way != nullptr);
  trail->Show(way);
  if (!way) return;
  direction_ = trail->LayArrow(pointer, *way, beyond_);
  if (icon) {
    icon->SetRotation(engine::Quaternion::Identity());
    icon->object->SetActive(!isOffered_ && !HasCryBeyond());
  }
  if (signs) StandBeyondSigns(direction_);
}

// From the next frame on.
void ObjectivePointer::StandBeyondSigns(const engine::Vector2& way) {
  constexpr float speed = 10;  // the share of the way in a second
  const engine::Vector2 start = signs->AreaOf(pointer).Center() - way * beyond_;
  std::vector<engine::Rect> parts;
  for (engine::Transform* each : pointer->Children()) {
    if (!each->object->IsActive()) continue;
    const auto* part = As<engine::Rectangle>(each);
    const engine::Vector2 place = start + way * part->AnchoredPosition().x;
    parts.push_back(
        {place.x - part->Width() / 2, place.y - part->Height() / 2, part->Width(), part->Height()});
  }
  const float share = std::min(1.0f, engine::Client::Current().clock.Delta() * speed);
  const float target = isFleeing_ ? 0 : signs->WayPastSigns(parts, way);  // whoever flees needs a steady one
  beyond_ += (target - beyond_) * share;
}

void ObjectivePointer::Describe(engine::Type& type) {
  type.Field("pointer", &ObjectivePointer::pointer);
  type.Field("icon", &ObjectivePointer::icon);
  type.Field("painted", &ObjectivePointer::painted);
  type.Field("trail", &ObjectivePointer::trail);
  type.Field("wayColor", &ObjectivePointer::wayColor);
  type.Field("dangerColor", &ObjectivePointer::dangerColor);
  type.Field("signs", &ObjectivePointer::signs);
  type.Field("battlesCount", &ObjectivePointer::battlesCount);
}
ENGINE_TYPE(ObjectivePointer)

}  // namespace Morvik

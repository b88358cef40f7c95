/*
 * Keeps the list of units in play, the current unit and the player's own, and searches the list
 * for a target by angle or by distance. Units enter and leave through AddController and
 * RemoveController; the references may go dead in between, so the searches skip empty entries.
 * SetCurrent announces its choice to the subscribers, while AssignCurrent and SetMine change their
 * fields silently. The last group of methods throws NotImplemented.
 */
#include "world/flow/GameManager.h"

#include <algorithm>
#include <limits>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/maths/Maths.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

using engine::NotImplemented;
using engine::Vector3;

void GameManager::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

IUnitController* GameManager::Mine() { return mine_; }

void GameManager::SetMine(IUnitController* unit) { mine_ = unit; }

IUnitController* GameManager::Current() { return current_; }

void GameManager::AssignCurrent(IUnitController* unit) { current_ = unit; }

void GameManager::SetCurrent(IUnitController* controller) {
  // Null is refused before anything changes. To clear the current unit, AssignCurrent takes a
  // null.
  if (!controller) throw engine::DeadReference("SetCurrent needs a unit");
  // Set before the event goes out, so that a subscriber who asks Current() gets the new unit.
  current_ = controller;
  engine::Transform* place = controller->Transform();
  const std::string name = ExtensionMethods::FormatString(place->object->name, "color:cyan");
  engine::Log::Info("Set current: [" + name + "]", place);
  Event(Message::Choose, {controller, place});
}

engine::Transform* GameManager::CurrentTransform() { return current_ ? current_->Transform() : nullptr; }

void GameManager::AddController(IUnitController* unit) {
  std::erase_if(units, [](const auto& listed) { return !listed; });  // those that ended with their scene
  units.push_back(unit);
}

// Takes out the first match alone, so a unit that was added twice must be removed twice. One that
// isn't listed is ignored.
void GameManager::RemoveController(IUnitController* unit) {
  const auto place = std::find(units.begin(), units.end(), Ref<IUnitController>(unit));
  if (place != units.end()) units.erase(place);
}

// Finds the unit closest to the line of sight. Distance counts just against the reach: one 50
// metres away at 10 degrees beats one 5 metres away at 30. At equal angles the one added earlier
// stays, and null means that nobody is in reach.
IUnitController* GameManager::GetAngleTech(IUnitController* unit) {
  constexpr float reach = 60;
  if (units.empty()) return nullptr;
  const Vector3 from = unit->Transform()->Position();
  const Vector3 forward = unit->Transform()->Forward();
  IUnitController* best = nullptr;
  // Larger than an angle between two vectors can be, so the first unit in reach is taken.
  float least = 360;
  for (IUnitController* other : units) {
    if (!other || other == unit) continue;
    const Vector3 way = other->Transform()->Position() - from;
    if (way.Length() > reach) continue;
    if (const float angle = engine::Maths::Angle(way, forward); angle < least) {
      least = angle;
      best = other;
    }
  }
  return best;
}

// Unlike GetAngleTech it has no limit of distance, so the result is null just when there is no
// other live unit.
IUnitController* GameManager::GetNearTech(IUnitController* unit) {
  IUnitController* nearest = nullptr;
  float least = std::numeric_limits<float>::infinity();
  for (IUnitController* other : units) {
    if (!other || other == unit) continue;
    const float distance = other->Transform()->Position().DistanceTo(unit->Transform()->Position());
    if (distance < least) {
      least = distance;
      nearest = other;
    }
  }
  return nearest;
}

// From here on the bodies throw. A game can replace InterstitialChecker, CreatePlayer and
// FastMode; the others are final in the header.
IInterstitialChecker* GameManager::InterstitialChecker() {
  throw NotImplemented("GameManager::InterstitialChecker");
}

IPlayer* GameManager::CreatePlayer(engine::Dictionary*) { throw NotImplemented("GameManager::CreatePlayer"); }

IUnitPreview* GameManager::UnitPreview() { throw NotImplemented("GameManager::UnitPreview"); }

bool GameManager::FastMode() { throw NotImplemented("GameManager::FastMode"); }

void GameManager::Destroyed(IUnitController*, const Vector3&, const engine::Quaternion&) {
  throw NotImplemented("GameManager::Destroyed");
}

std::vector<Ref<IUnitController>>* GameManager::GetByTeam(int64_t) {
  throw NotImplemented("GameManager::GetByTeam");
}

// The type of the argument chooses between this and the overload for a unit. A bare nullptr fits
// both and doesn't compile.
void GameManager::SetCurrent(engine::Transform*) {
  throw NotImplemented("GameManager::SetCurrent(Transform)");
}

void GameManager::End(bool) { throw NotImplemented("GameManager::End"); }

void GameManager::SendUserStep(int64_t, const std::string&) {
  throw NotImplemented("GameManager::SendUserStep");
}

ENGINE_TYPE(GameManager)

}  // namespace Morvik

/*
 * Assembles a playable unit on one object, from its type and isAI. Init is the entry and its order
 * matters: stats come first, then hit points, the controller, the brain and at last the weapon.
 * Most parts are added only where missing, so components already on the object are reused.
 */
#include "units/controllers/UnitInitializer.h"

#include "combat/aiming/AimingSystemAuto.h"
#include "combat/health/HitPointsSystem.h"
#include "combat/weapons/firing/WeaponInitializer.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/SettingsContainer.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/scene/SceneObject.h"
#include "units/animation/AnimatorSystemSimple.h"
#include "units/bots/AI.h"
#include "units/controllers/PController.h"
#include "units/controllers/TopDownCar.h"

namespace Morvik {

namespace {

// A maximum below 0.1 counts as missing. For HP, 0 becomes 100 while a given 80 is kept. The
// setting must exist, as its pointer is used unchecked.
void FillIfMissing(SettingsContainer* stats, SettingName name, float value) {
  if (stats->GetSetting(name)->max < 0.1f) stats->SetSetting(name, New<Clamper>(value));
}

}  // namespace

void UnitInitializer::Init() {
  auto* stats = ExtensionMethods::GetOrAdd<SettingsContainer>(object);
  FillIfMissing(stats, SettingName::HP, 100);
  // Comes after the HP default, so that the value is in place when the system is initialised.
  ExtensionMethods::GetOrAdd<HitPointsSystem>(object)->Init();

  if (type == ControllerType::Tank) {
    MakeTank();
    FillIfMissing(stats, SettingName::RotationSpeed, 60);
    FillIfMissing(stats, SettingName::Speed, 20);
  } else if (type == ControllerType::Human) {
    ExtensionMethods::GetOrAdd<AnimatorSystemSimple>(object)->Init();
    // Unlike the tank's defaults this replaces whatever Speed was set before.
    stats->SetSetting(SettingName::Speed, New<Clamper>(250.0f));
  }
  // Has to follow MakeTank, whose TopDownCar is the PController that the brain needs.
  if (isAI) AddBrain();
  AddWeapon();
}

void UnitInitializer::MakeTank() {
  auto* body = object->Get<engine::Body>();
  // A body that is already there keeps its own tuning; these values apply only to a new one.
  if (!body) {
    body = object->Add<engine::Body>();
    body->drag = 1;
    body->angularDrag = 0.4f;
    body->useGravity = false;
    body->smoothing = true;
    body->collisionMode = engine::CollisionMode::Continuous;
    body->SetMass(750);
  }
  auto* tank = ExtensionMethods::GetOrAdd<TopDownCar>(object);
  // A rigidbody assigned beforehand wins over the one found here.
  if (!tank->rigidbody) tank->rigidbody = body;
  tank->Init(true);
}

void UnitInitializer::AddBrain() {
  auto* controller = object->Get<PController>();
  // The error ends only this step; Init goes on to the weapon.
  if (!controller) return engine::Log::Error(object->name + " needs a PController for its brain", this);
  AI* brain = AI::Create(object);
  // Linked before Init, so the controller already knows its brain while that sets itself up.
  controller->SetAI(brain);
  brain->Init();
}

void UnitInitializer::AddWeapon() {
  // The turret is found by its exact name, so renaming it in the model leaves the unit without
  // weapon and aiming.
  engine::Transform* turret = ExtensionMethods::FindRecursively(transform, "Main Turret");
  if (!turret) return engine::Log::Error(object->name + " has no \"Main Turret\"", this);
  ExtensionMethods::GetOrAdd<WeaponInitializer>(turret->object)->Init();
  // Sits on the turret but is given the transform of the whole unit.
  ExtensionMethods::GetOrAdd<AimingSystemAuto>(turret->object)->Init(transform);
}

void UnitInitializer::Describe(engine::Type& type) {
  type.Field("type", &UnitInitializer::type);
  type.Field("isAI", &UnitInitializer::isAI);
  type.Method("Init", &UnitInitializer::Init);
}
ENGINE_TYPE(UnitInitializer)

}  // namespace Morvik

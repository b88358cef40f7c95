/*
 * Throws the body with a single impulse during Init, and leaves the rest to physics, as it steers
 * at no step.
 */
#include "combat/shells/PhysicsGrenade.h"

#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/physics/Body.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void PhysicsGrenade::Init(engine::Body* rigidbody, engine::Transform* target, const engine::Vector3& point,
                          const std::vector<engine::Vector3>& trajectory, Settings* settings) {
  Shell::Init(rigidbody, target, point, trajectory, settings);
  // An impulse is divided by the mass, so it is multiplied in first: Speed 20 and mass 2 give an
  // impulse of 40, and a gain in speed of 20.
  rigidbody->PushLocal({0, 0, settings->Get(SettingName::Speed)->current * rigidbody->Mass()},
                       engine::PushMode::Impulse);
  rigidbody->AddTorque(engine::Client::Current().random.InsideUnitSphere(), engine::PushMode::Impulse);
}

}  // namespace Morvik

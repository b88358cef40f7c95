/*
 * Keeps what a shell needs for its flight and gives subclasses one way to steer. Init has to come
 * before the first Steer, which reads the body and the settings without checking them.
 */
#include "combat/shells/Shell.h"

#include "core/debug/ColoredDebug.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/helpers/RichColor.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Quaternion.h"
#include "engine/physics/Body.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void Shell::Init(engine::Body* rigidbody, engine::Transform* target, const engine::Vector3& point,
                 const std::vector<engine::Vector3>& trajectory, Settings* settings) {
  this->rigidbody = rigidbody;
  this->target = target;
  this->point = point;
  this->trajectory = trajectory;
  this->settings = settings;
  // Reads the body's name, so the body must not be none, though the target may be.
  ColoredDebug::Log(rigidbody->object->name + " Init: [" + ExtensionMethods::GetName(target) + "]", rigidbody,
                    RichColor::Red);
}

void Shell::Steer(const engine::Vector3& direction) {
  // The share of the remaining turn made in this step: 0.02 seconds at a RotationSpeed of 5 give
  // 0.1, a tenth. The turn thus slows down as the shell lines up.
  const float share =
      engine::Client::Current().clock.StepLength() * settings->Get(SettingName::RotationSpeed)->current;
  rigidbody->TurnTo(
      engine::Maths::Slerp(rigidbody->Rotation(), engine::Quaternion::LookRotation(direction), share));
  // Pushes along the shell's own nose, not along the wanted direction, so it flies a curve while
  // it is still turning.
  rigidbody->PushLocal({0, 0, settings->Get(SettingName::Speed)->current});
}

}  // namespace Morvik

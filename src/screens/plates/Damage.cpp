/*
 * Fills the floating damage number and picks its clip. Initialize unpacks the parameters for Init,
 * which places the label at the point of the hit before it gets a transform to follow.
 */
#include "screens/plates/Damage.h"

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void Damage::Initialize(const Params& parameters) {
  Init(parameters.Get<engine::Vector3>(), parameters.Get<engine::Camera>(), parameters.Get<float>(),
       parameters.Get<engine::Transform>());
}

void Damage::Init(const engine::Vector3& position, engine::Camera* camera, float damage,
                  engine::Transform* followed) {
  mainCamera = camera;
  JumpTo(position);
  ExtensionMethods::SafeSetText(label, std::to_string(engine::Maths::ToInt32(damage)));
  SetTarget(followed);
}

void Damage::WhenStarted() {
  // The upper bound is exclusive, so the state is 1, 2, 3 or 4.
  ExtensionMethods::SafeSetInt(animator, "State", engine::Client::Current().random.Int(1, 5));
}

void Damage::Move(int32_t index) {
  // Rows grow downwards: with a height of 40, row 0 stays at 0 and row 2 goes to -80.
  rectTransform->SetAnchoredPosition({0, static_cast<float>(-index) * Height()});
}

void Damage::Describe(engine::Type& type) {
  type.Field("label", &Damage::label);
  type.Field("animator", &Damage::animator);
  type.Method("DestroySelf", &Damage::DestroySelf);
}
ENGINE_TYPE(Damage)

}  // namespace Morvik

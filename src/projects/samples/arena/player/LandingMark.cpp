/*
 * Cuts the arc of a prepared weapon down to its falling part, hands that to LocalLine and puts a
 * mark where it first meets the ground. Show() creates the mark once and then moves it. Using the
 * weapon, disabling this or an arc without ground hides the mark, and destruction removes it.
 */
#include "projects/samples/arena/player/LandingMark.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/content/Layers.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"

namespace Morvik::Samples {

void LandingMark::Reaction(Message message, const Params& parameters) {
  using Points = std::vector<engine::Vector3>;
  if (message == Message::WeaponUsed) ExtensionMethods::SafeSetGOstate(shown_.Get(), false);
  if (message != Message::WeaponPrepared || parameters.Count<Points>() == 0)
    return LocalLine::Reaction(message, parameters);
  const Points arc = parameters.Get<Points>();
  // From the highest point on: heights 1, 3, 4, 2 become 4, 2. If the arc falls from the start,
  // all of it remains.
  const Points fall(std::ranges::max_element(arc, {}, &engine::Vector3::y), arc.end());
  Show(fall);
  LocalLine::Reaction(message, {fall});
}

void LandingMark::Show(const std::vector<engine::Vector3>& fall) {
  ExtensionMethods::SafeSetGOstate(shown_.Get(), false);
  for (size_t i = 1; i < fall.size(); i++) {
    // The pieces between the points are tested in order of flight, so the first hit wins. A single
    // point has no piece and leaves the mark hidden.
    const auto ground =
        engine::Physics::CastLine(fall[i - 1], fall[i], engine::Layers::Mask({"Default"}), false);
    if (!ground) continue;
    if (!shown_) shown_ = engine::Instantiate(mark);
    shown_->transform->SetPosition(ground->point);
    return shown_->SetActive(true);
  }
}

void LandingMark::WhenDisabled() {
  LocalLine::WhenDisabled();
  ExtensionMethods::SafeSetGOstate(shown_.Get(), false);
}

void LandingMark::WhenDestroyed() {
  if (shown_) engine::Scenes::Destroy(shown_);
}

void LandingMark::Describe(engine::Type& type) { type.Field("mark", &LandingMark::mark); }
ENGINE_TYPE(LandingMark)

}  // namespace Morvik::Samples

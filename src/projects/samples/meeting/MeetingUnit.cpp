/*
 * Dresses, places and walks a figure. Init takes the name from the player, and the shirt and the
 * starting place from the owner's number in the room. After that each frame moves the figure if it
 * is this client's own, and turns every label the same way. Whether the figure is local comes from
 * the sync component, through UpdateNet.
 */
#include "projects/samples/meeting/MeetingUnit.h"

#include "engine/device/Input.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Renderer.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/outside/rooms/NetworkView.h"
#include "engine/outside/rooms/Participant.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/canvas/RichLabel.h"
#include "online/players/IPlayer.h"
#include "online/sync/ISyncLogic.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/models/ModelLoader.h"

namespace Morvik::Samples {

using engine::Quaternion;
using engine::Vector3;

void MeetingUnit::Init(bool mine, int32_t team, DataSelectableObject*) {
  SetIsMine(mine);
  SetTeam(team);
  SetSpeedMultiplierAnimation(1);
  // The name may come from another client, so it is repaired, and then cut to 20 so that it fits
  // above the figure.
  SetName(engine::Text::Left(engine::Text::Repair(Player()->Name()), 20));
  label->SetText(Name());
  ownMark->SetActive(mine);

  // All clients know the owner's number, so they agree on his shirt and on where he starts.
  const engine::Participant* owner = object->Get<engine::NetworkView>()->Owner();
  // The numbers of a room begin at 1, the shirts and places at 0. A figure without an owner counts
  // as the first.
  const int32_t number = owner ? owner->number - 1 : 0;
  // Steps of 144 degrees keep those who come one after another well apart: 0 to 4 stand at -100,
  // 44, 188, 332 and 476 (which is 116) degrees, and 5 is back at -100.
  const Quaternion around = Quaternion::Euler(0, 144.0f * static_cast<float>(number % 5) - 100, 0);
  transform->SetPosition(around * Vector3::Forward() * (placeRadius / 2));
  transform->SetRotation(Quaternion::Euler(0, 180, 0));

  engine::SceneObject* figure = engine::Instantiate(model);
  // There must be at least one colour, as the remainder is taken by their count. With four shirts,
  // number 5 wears shirt 1.
  figure->transform->Find("Shirt")->object->Get<engine::Renderer>()->OwnMaterial()->SetColor(
      shirts.at(number % shirts.size()));
  object->Get<ModelLoader>()->SetModel(figure);
}

void MeetingUnit::UpdateNet() { SetIsLocal(object->Get<ISyncLogic>()->IsLocal()); }

void MeetingUnit::SetState(PlayerState state) {
  // MeetingPlayer tells its listeners at every SetState, even of an equal state, so repeats are
  // stopped here.
  if (Player()->State() != state) Player()->SetState(state);
}

AnimatorSystemBase* MeetingUnit::AnimatorSystem() { return object->GetBelow<AnimatorSystemBase>(); }

void MeetingUnit::EachFrame() {
  if (IsMine()) Walk(engine::Client::Current().clock.Delta());
  label->transform->SetRotation(Quaternion::Euler(30, 0, 0));  // to the camera, however he turns
}

void MeetingUnit::Walk(float seconds) {
  const auto& input = engine::Client::Current().Of<engine::Input>();
  axis = {input.Axis("Horizontal"), 0, input.Axis("Vertical")};
  // Two keys at once give (1, 0, 1), which is 1.41 long; cut to 1, a diagonal is no faster than a
  // straight walk. Shorter input keeps its length and walks more slowly.
  if (axis.Length() > 1) axis = axis.Normalized();
  const Vector3 goal = transform->Position() + axis * (walkingSpeed * seconds);
  // Measured from the centre of the place, no more than placeRadius is allowed: with 6, a goal 6.5
  // metres out becomes 6 in the same direction. He slides along the edge and does not stick to it.
  transform->SetPosition(engine::Maths::MoveToward(Vector3::Zero(), goal, placeRadius));
  // A zero axis has no direction to look in, so he keeps facing the way he last walked.
  if (axis != Vector3::Zero())
    transform->SetRotation(
        engine::Maths::Slerp(transform->Rotation(), Quaternion::LookRotation(axis), 12 * seconds));
  SetAnimationSpeed(axis.Length() * walkingSpeed);
  AnimatorSystem()->Move(axis, AnimationSpeed());
}

void MeetingUnit::Describe(engine::Type& type) {
  type.Field("model", &MeetingUnit::model);
  type.Field("label", &MeetingUnit::label);
  type.Field("ownMark", &MeetingUnit::ownMark);
  type.Field("shirts", &MeetingUnit::shirts);
  type.Field("placeRadius", &MeetingUnit::placeRadius);
  type.Field("walkingSpeed", &MeetingUnit::walkingSpeed);
}
ENGINE_TYPE(MeetingUnit)

}  // namespace Morvik::Samples

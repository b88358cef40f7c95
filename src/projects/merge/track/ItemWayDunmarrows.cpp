/*
 * Shows the state of one lane by the transparency of its group: invisible while closed, faint
 * while free and full while a unit runs on it. Unit is set from outside, and both the blinking and
 * the pulse read it.
 */
#include "projects/merge/track/ItemWayDunmarrows.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/merge/track/ItemUnitSpawnDunmarrows.h"
#include "units/navigation/Way.h"
#include "world/input/IDragAndDropController.h"

namespace Morvik {

namespace {

constexpr float alphaClosed = 0;
constexpr float alphaFree = 0.4f;
constexpr float alphaBusy = 1;

}  // namespace

void ItemWayDunmarrows::Initialize(const Params& parameters) {
  const auto index = parameters.Get<int32_t>();
  SetID(index);
  // Lanes 0, 2, 4 and so on show the back, the odd ones hide it.
  ExtensionMethods::SafeSetGOstate(back, index % 2 == 0);
  SetActive(parameters.Get<bool>());
}

void ItemWayDunmarrows::SetActive(bool active) { group->alpha = active ? alphaBusy : alphaFree; }

void ItemWayDunmarrows::OnDeactivate() { group->alpha = alphaClosed; }

void ItemWayDunmarrows::TweenShip() {
  if (Unit) TweenExtensions::TweenScale(Unit->transform, {});
}

void ItemWayDunmarrows::Blink(int32_t times) {
  // An earlier blink is ended first, or two routines would set the transparency in turn.
  blinkRoutine_.Stop();
  Start(BlinkRoutine(times), &blinkRoutine_);
}

// Its unit may leave meanwhile.
Routine ItemWayDunmarrows::BlinkRoutine(int32_t times) {
  constexpr float pause = 0.1f;
  for (int32_t i = 0; i < times; i++) {
    // First the opposite of the true state, then the true one, so a blink that runs to its end
    // leaves the lane right. Unit is read again each time. Three times take 0.6 seconds: three
    // rounds with two pauses of 0.1.
    SetActive(!Unit);
    co_await engine::Seconds(pause);
    SetActive(Unit);
    co_await engine::Seconds(pause);
  }
}

void ItemWayDunmarrows::OnDrop() { DragAndDrop()->DropObject(this); }

void ItemWayDunmarrows::Describe(engine::Type& type) {
  type.Field("unitsRoot", &ItemWayDunmarrows::unitsRoot);
  type.Field("group", &ItemWayDunmarrows::group);
  type.Field("way", &ItemWayDunmarrows::way);
  type.Field("back", &ItemWayDunmarrows::back);
  type.Method("OnDrop", &ItemWayDunmarrows::OnDrop);
}
ENGINE_TYPE(ItemWayDunmarrows)

}  // namespace Morvik

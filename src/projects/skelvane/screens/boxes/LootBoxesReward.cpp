/*
 * Shows a box by switching on its child pieces one at a time in a routine, with a sound and a
 * random pause for each. A reward index selects the box and starts that routine; -1 switches boxes
 * and pieces off again and relights the fire. The selected box is remembered, because extra pieces
 * are looked up below it later.
 */
#include "projects/skelvane/screens/boxes/LootBoxesReward.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "media/sound/SoundGetter.h"

namespace Morvik {

namespace {

constexpr const char* extraPieces = "ExtraReward";

void SwitchChildrenOff(engine::Transform* parent) {
  for (engine::Transform* child : parent->Children()) child->object->SetActive(false);
}

}  // namespace

// With three boxes, index 7 gives the last one, 2, and -5 gives 0; only exactly -1 resets.
void LootBoxesReward::SetReward(int32_t index) {
  if (index == -1) return Reset();
  if (rewards.empty()) return;
  currentReward_ = rewards[std::clamp<ptrdiff_t>(index, 0, std::ssize(rewards) - 1)].Get();
  Start(Drop(currentReward_.Get()));
  if (raisedFire) raisedFire->Stop();
}

void LootBoxesReward::Reset() {
  for (engine::SceneObject* box : rewards) {
    box->SetActive(false);
    SwitchChildrenOff(box->transform);
    // The call before switches off the "ExtraReward" child itself but not what lies below it.
    // Without this step, extras shown earlier would reappear as soon as Drop switches that child
    // on.
    if (engine::Transform* extra = box->transform->Find(extraPieces)) SwitchChildrenOff(extra);
  }
  if (raisedFire) raisedFire->Play();
}

Routine LootBoxesReward::Drop(Ref<engine::SceneObject> box) {
  box->SetActive(true);
  for (size_t i = 0; i < box->transform->Children().size(); i++) {
    box->transform->Children()[i]->object->SetActive(true);
    ExtensionMethods::SafePlay(soundDropLootbox);
    co_await Seconds(randomDelay->RandomValue());
  }
}

void LootBoxesReward::ShowExtraReward(int32_t index) {
  engine::Transform* extra = currentReward_ ? currentReward_->transform->Find(extraPieces) : nullptr;
  // Unlike SetReward, an index out of range is ignored here and not clamped.
  if (!extra || index < 0 || index >= std::ssize(extra->Children())) return;
  extra->Children()[index]->object->SetActive(true);
  ExtensionMethods::SafePlay(soundDropLootbox);
}

void LootBoxesReward::Describe(engine::Type& type) {
  type.Field("rewards", &LootBoxesReward::rewards);
  type.Field("raisedFire", &LootBoxesReward::raisedFire);
  type.Field("soundDropLootbox", &LootBoxesReward::soundDropLootbox);
  type.Method("ShowExtraReward", &LootBoxesReward::ShowExtraReward);
}
ENGINE_TYPE(LootBoxesReward)

}  // namespace Morvik

#include "units/animation/crowds/AnimationCloner.h"

#include "core/routines/IUpdateSystem.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/graphics/Renderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"

namespace Morvik {

void AnimationCloner::WhenStarted() {
  // Half of all clones copy in the even frames, the others in the odd ones.
  frame_ = engine::Client::Current().random.Int(0, 2);
  AddToManager();
}

void AnimationCloner::SetMain() {
  if (animation) animation->animatesUnseen = true;
}

void AnimationCloner::Receive(const std::vector<Ref<engine::Transform>>& receiveBones) {
  receiveBones_ = receiveBones;
  if (animation) animation->SetEnabled(false);
}

void AnimationCloner::Clear() {
  receiveBones_.clear();
  if (animation) animation->SetEnabled(true);
}

void AnimationCloner::AddToManager() {
  if (IUpdateSystem* updates = UpdateSystem()) updates->AddUpdatable(this);
}

void AnimationCloner::RemoveFromManager() {
  if (IUpdateSystem* updates = UpdateSystem()) updates->RemoveUpdatable(this);
}

void AnimationCloner::Upd(float) {
  if (receiveBones_.empty() || receiveBones_.size() != bones.size()) return;
  if (frame_++ % 2 != 0 || (renderer && !renderer->IsVisible())) return;
  for (size_t i = 0; i < bones.size(); i++) {
    engine::Transform *bone = bones[i], *source = receiveBones_[i];
    if (bone && source) bone->SetLocalRotation(source->LocalRotation());
  }
}

void AnimationCloner::Describe(engine::Type& type) {
  type.Field("animation", &AnimationCloner::animation);
  type.Field("renderer", &AnimationCloner::renderer);
  type.Field("bones", &AnimationCloner::bones);
}
ENGINE_TYPE(AnimationCloner)

}  // namespace Morvik

#include "units/animation/crowds/AnimationCloner.h"

#include "core/routines/IUpdateSystem.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"

namespace Morvik {

namespace {

// Updates for which nobody looks again for one that is out of view: most of a crowd is.
constexpr int64_t restUnseen = 8;

}  // namespace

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
  restsUntil_ = 0;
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
  if (frame_++ % 2 != 0 || frame_ < restsUntil_) return;
  if (renderer && !renderer->IsVisible()) {
    restsUntil_ = frame_ + restUnseen;
    return;
  }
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

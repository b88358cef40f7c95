/*
 * Ties a source to one play by comparing return counts.
 */
#include "media/sound/HeldSource.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/PooledSource.h"

namespace Morvik {

HeldSource::HeldSource(engine::SoundSource* source)
    : source_(source), pooled_(source ? source->object->Get<PooledSource>() : nullptr) {
  if (pooled_) returns_ = pooled_->returns;
}

engine::SoundSource* HeldSource::Get() const {
  // Taken at a count of 3, it reads none from 4 on. Without a PooledSource only the link decides.
  return pooled_ && pooled_->returns != returns_ ? nullptr : source_.Get();
}

bool HeldSource::IsPlaying() const {
  engine::SoundSource* source = Get();
  return source && source->IsPlaying();
}

ENGINE_TYPE(PooledSource)

}  // namespace Morvik

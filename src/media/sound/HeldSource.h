#pragma once

#include <cstdint>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/sound/SoundSource.h"

namespace Morvik {

class PooledSource;

// A source for the length of one play. It reads none once the source is back in the pool, so that nobody
// stops or fades the next sound on it.
class HeldSource {
 public:
  explicit HeldSource(engine::SoundSource* source);

  engine::SoundSource* Get() const;
  operator engine::SoundSource*() const { return Get(); }
  engine::SoundSource* operator->() const { return Get(); }
  bool IsPlaying() const;

 private:
  Link<engine::SoundSource> source_;
  Link<PooledSource> pooled_;
  uint32_t returns_ = 0;
};

using HeldSources = std::vector<HeldSource>;

}  // namespace Morvik

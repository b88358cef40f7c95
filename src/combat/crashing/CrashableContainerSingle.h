#pragma once

#include <cstdint>

#include "combat/crashing/ICrashableContainer.h"
#include "core/services/StaticBehaviour.h"
#include "engine/objects/Map.h"

namespace Morvik {

class ICrashable;

// The breakable scenery of a game without a network. The way to the hangar makes all of it whole again.
class CrashableContainerSingle : public StaticBehaviour, public virtual ICrashableContainer {
 public:
  Morvik::StaticType StaticType() override { return StaticType::CrashableContainer; }

  // Of two with one id the later counts.
  void AddCrashableObject(ICrashable* obj) override;
  bool DestroyRequest(int32_t) override { return false; }
  void DestroyReceive(int32_t id) override;
  void Restore();
  void Reaction(Message message, const Params& parameters) override;

 protected:
  void WhenStarted() override;
  // None, with a warning, for an unknown id.
  ICrashable* Find(int32_t id);

 private:
  engine::Map<int32_t, Link<ICrashable>> objects_;
};

}  // namespace Morvik

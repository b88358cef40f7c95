#pragma once

#include <cstdint>

#include "combat/loaders/UnitsLoaderBase.h"

namespace engine {
class SceneObject;
}

namespace Morvik {

// Makes unarmed ships of bare models. Those that it scatters are bots.
class ShipsLoader : public UnitsLoaderBase {
 public:
  // It makes none on request.
  engine::SceneObject* Create(int32_t, bool, bool) override { return nullptr; }
  void PrepareModelToSpawn(engine::SceneObject* model) override { PrepareUnitModelToControl(model, false); }
  void PrepareUnitModelToControl(engine::SceneObject* model, bool isMine);
  // Shows a neighbour on the stand; the list is a ring.
  void Next(int32_t direction);

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void TakeControl(engine::SceneObject* model) override { PrepareUnitModelToControl(model, true); }
  void OnNoStartPoints() override;
};

}  // namespace Morvik

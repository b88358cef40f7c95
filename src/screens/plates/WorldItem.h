#pragma once

#include "engine/scene/Scenes.h"
#include "ui/lists/IUIItem.h"
#include "ui/lists/ItemContext.h"

namespace Morvik {

// Base of what the item factory makes to hang over a point of the world.
class WorldItem : public ItemContext, public virtual IUIItem {
 public:
  void Initialize(const Params&) override {}
  void DestroySelf() override { engine::Scenes::Destroy(object); }
  // A number for its owner.
  int32_t ID() const { return id_; }
  void SetID(int32_t id) { id_ = id; }

 private:
  int32_t id_ = 0;
};

}  // namespace Morvik

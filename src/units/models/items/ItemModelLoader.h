#pragma once

#include "units/models/ModelLoader.h"

namespace Morvik {

// Shows an item that lies in the world. One that only the other team can use gets a plain shader, as soon as
// the player has a unit.
class ItemModelLoader : public ModelLoader {
 public:
  void SetModel(engine::SceneObject* model) override;

 private:
  Routine MarkForeign();
};

}  // namespace Morvik

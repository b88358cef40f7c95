#pragma once

#include <vector>

#include "engine/maths/Color.h"
#include "ui/pages/UIBase.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataSlots;
class ItemSpawnDunmarrows;

// The places on the track: a light for each, and how many of them are taken.
class PanelSpawns : public UIBase {
 public:
  Ref<engine::TextGraphic> info;
  Ref<engine::Transform> spawnsRoot;  // of the lights
  engine::Color colorAvailable{1, 1, 1, 1};
  engine::Color colorNotAvailable{1, 1, 1, 1};

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override { Initial(); }

 private:
  void Initial();
  void UpdateSpawns();

  Link<DataSlots> dataSlots_;
  std::vector<Ref<ItemSpawnDunmarrows>> spawns_;
  int64_t lastBusy_ = 0;
  int64_t lastMax_ = 0;
};

}  // namespace Morvik

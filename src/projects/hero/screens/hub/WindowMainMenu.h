#pragma once

#include <string>

#include "data/references/ReferenceGetter.h"
#include "engine/objects/Map.h"
#include "ui/windows/Window.h"

namespace engine {
class Slider;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataResource;
class ItemResource;

namespace HERO {

// The points: those of this run beside the best ones, how far the hero has come, and the gold.
class WindowMainMenu : public Window {
 public:
  Ref<engine::Rectangle> curPointsPlace;
  Ref<engine::TextGraphic> curPoints;
  Ref<engine::Rectangle> bestPointsPlace;
  Ref<engine::TextGraphic> bestPoints;
  Ref<engine::Rectangle> resourceItemsPlacer;
  Ref<engine::SceneObject> bGImageGO;  // is laid out anew around the counter
  Ref<engine::Slider> progressSlider;
  ReferenceGetter scoreBestLong;
  ReferenceGetter goldResource{ReferenceType::Resources, "resources.gold"};

  void Reaction(Message message, const Params& parameters) override;
  void SendLastPage();
  void UpdateData();
  const engine::Map<std::string, Ref<ItemResource>>& Items() const { return items_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  Routine CreateResourceItem(Ref<DataResource> resource, int32_t index);
  void UpdateProgress(float value);
  void UpdateBest();
  void UpdateCurrent(int64_t score);
  void ShowPoints(bool current, bool best);

  engine::Map<std::string, Ref<ItemResource>> items_;  // by the ids of their records
};

}  // namespace HERO
}  // namespace Morvik

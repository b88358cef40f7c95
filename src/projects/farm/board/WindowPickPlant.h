#pragma once

#include <vector>

#include "projects/farm/board/WindowFarm.h"

namespace engine {
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataPlant;
class IUIItemRect;

// Offers the plants that can grow on a plot.
class WindowPickPlant : public WindowFarm {
 public:
  Ref<engine::Rectangle> itemsParent;  // with a grid, whose cells are as large as the cards
  Ref<engine::Button> btnClose;
  Ref<engine::TextGraphic> title;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  // Takes the DataSlotFarm.
  void AfterShow(const Params& parameters) override;

 private:
  void Clear();
  std::vector<DataPlant*> PlantsOf(int32_t group);
  void ShowTitle(int32_t group);

  std::vector<Ref<IUIItemRect>> slots_;
};

}  // namespace Morvik

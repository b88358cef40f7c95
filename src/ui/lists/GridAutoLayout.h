#pragma once

#include <cstdint>

#include "engine/scene/Component.h"

namespace engine {
class Grid;
}

namespace Morvik {

// Keeps the cells of a grid as wide as its columns allow. It notices changes of the width only.
class GridAutoLayout : public engine::Component {
 public:
  Ref<engine::Grid> gridLayout;  // with a fixed number of columns
  bool autoHeight = true;        // cells are square
  int32_t maxRows = -1;          // above 0, so many rows of square cells must fit into the height

  void SetSize();

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  float size_ = 0;  // the width for which the cells were made
};

}  // namespace Morvik

#pragma once

#include <vector>

#include "projects/minor/quenmar/screens/WindowQuenmar.h"

namespace Morvik::UI::QUENMAR {

class ItemMenuQuenmar;

// The main menu: two tall tiles on the left and four low ones on the right. They always fill the window.
class WindowMenuQuenmar : public WindowQuenmar {
 public:
  int32_t spacing = 50;

  void Init() override;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  struct Place {
    engine::Vector2 size, position;
  };
  // Of the tiles in the order of QuenmarMenu, for the window's size.
  std::vector<Place> Places() const;

  std::vector<Ref<ItemMenuQuenmar>> items_;
  engine::Vector2 size_;  // for which they are placed
};

}  // namespace Morvik::UI::QUENMAR

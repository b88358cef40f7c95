#pragma once

#include <vector>

#include "projects/minor/quenmar/screens/WindowQuenmar.h"
#include "ui/lists/IUIItemView.h"

namespace Morvik::UI::QUENMAR {

// The main menu: two tall tiles on the left and four low ones on the right.
class WindowMenuQuenmar : public WindowQuenmar {
 public:
  int32_t spacing = 50;

  void Init() override;

  static void Describe(engine::Type& type);

 private:
  std::vector<Ref<IUIItemView>> items_;
};

}  // namespace Morvik::UI::QUENMAR

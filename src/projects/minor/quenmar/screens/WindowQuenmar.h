/*
 * Declares what the windows have in common: a view, and data that subclasses reach through Data,
 * as the link is private.
 */
#pragma once

#include "ui/windows/WindowOfPage.h"

namespace RUDevuz {
class UTView;
}

namespace Morvik::FARM {
class DataQuenmar;
}

namespace Morvik::UI::QUENMAR {

// Base of the game's windows.
class WindowQuenmar : public WindowOfPage {
 public:
  Ref<RUDevuz::UTView> view;

  static void Describe(engine::Type& type);

 protected:
  FARM::DataQuenmar* Data();

 private:
  Link<FARM::DataQuenmar> data_;
};

}  // namespace Morvik::UI::QUENMAR

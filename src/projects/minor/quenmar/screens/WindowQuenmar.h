#pragma once

#include "ui/windows/Window.h"

namespace RUDevuz {
class UTView;
}

namespace Morvik::FARM {
class DataQuenmar;
}

namespace Morvik::UI::QUENMAR {

// Base of the game's windows. They follow the page alone: neither a request that only shows one window nor
// the message for going back reaches them.
class WindowQuenmar : public Window {
 public:
  bool permanent = false;  // stays as it is whatever the page
  Ref<RUDevuz::UTView> view;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  FARM::DataQuenmar* Data();

 private:
  Link<FARM::DataQuenmar> data_;
};

}  // namespace Morvik::UI::QUENMAR

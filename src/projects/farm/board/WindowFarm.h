#pragma once

#include "ui/windows/Window.h"

namespace Morvik {

class DataFarm;

// Base of the farm's windows. They follow the page alone: neither a request that only shows one window nor
// the message for going back reaches them.
class WindowFarm : public Window {
 public:
  bool permanent = false;  // stays as it is whatever the page

  // The player's farm, once the profile has loaded.
  DataFarm* Farm();
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 private:
  Link<DataFarm> farm_;
};

}  // namespace Morvik

#pragma once

#include "ui/windows/Window.h"

namespace Morvik {

// The pages of the office. They show what their content holds, and do nothing yet.
class WindowWorkers : public Window {};
class WindowPR : public Window {};
class WindowOrders : public Window {};
class WindowOrder : public Window {};
class WindowComputer : public Window {};

// For an order it offers one button, for all else the other.
class WindowStore : public Window {
 public:
  Ref<engine::Button> autoButton, cancelButton;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
  void WhenDestroyed() override;

 private:
  void Subscribe();
  void UnSubscribe();
  void OnAutoButtonClick() {}
  void OnCancelClick() {}
};

}  // namespace Morvik

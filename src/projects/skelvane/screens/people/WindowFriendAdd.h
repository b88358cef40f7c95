#pragma once

#include <string>

#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace engine {
class Button;
class TextInput;
}  // namespace engine

namespace Morvik {

// Takes another player's id and asks him to become a friend.
class WindowFriendAdd : public Window {
 public:
  Ref<engine::TextInput> inputFieldFriendName;
  Ref<engine::Button> buttonSendRequest, buttonClosePanel;
  Ref<UTView> view;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  void UpdateButtonState(const std::string& text);
  void OnSendRequest();
  void OnClosePanel();
};

}  // namespace Morvik

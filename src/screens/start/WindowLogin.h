#pragma once

#include <string>

#include "ui/windows/Window.h"

namespace engine {
class Button;
class TextInput;
class Toggle;
}  // namespace engine

namespace Morvik {

class DataString;

// The first page of a shooter. It only sets the player's local name and opens the start page: the password
// proves nothing. Signing in to a backend is WindowFastLogin's.
class WindowLogin : public Window {
 public:
  Ref<engine::TextInput> loginInputField;
  Ref<engine::TextInput> passwordInputField;
  Ref<engine::Toggle> rememberPassword;
  Ref<engine::Button> toBattleButton;
  std::string dataLoginId = "strings.login";

  std::string Login() const;
  void SetLogin(const std::string& login);
  const std::string& Password() const { return password_; }
  // While the toggle is on it goes to the key ring too.
  void SetPassword(const std::string& password);
  // Stores the state of the toggle.
  void SetRemember();
  void SignIn();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  bool Remembers() const;
  void UpdateButton();
  Routine SignInAtFrameEnd();

  Link<DataString> dataLogin_;
  std::string password_;
};

}  // namespace Morvik

#pragma once

#include <string>

#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace engine {
class Button;
}  // namespace engine

namespace Morvik {

// Says that a newer version is needed, and leads to the game's page in the store.
class WindowNewUpdate : public Window {
 public:
  Ref<engine::Button> buttonUrl;
  std::string playGoogleUrl;  // on Android; an empty one opens nothing
  std::string iTunesUrl;      // everywhere else
  Ref<UTView> view;           // carried for others to read

  // It stays active.
  void AnimationClose() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void AfterShow(const Params& parameters) override;

 private:
  void OpenStore();
};

}  // namespace Morvik

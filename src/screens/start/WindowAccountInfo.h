#pragma once

#include <string>

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataResource;
class DataString;

// The header of a shooter's pages: the player's name, rank and credits. It follows the credits.
class WindowAccountInfo : public Window {
 public:
  Ref<engine::TextGraphic> login;
  Ref<engine::TextGraphic> level;
  Ref<engine::TextGraphic> credits;
  Ref<engine::Image> expa;
  Ref<engine::Image> rank;
  std::string dataLoginId = "strings.login";

  std::string Description() override { return "[WindowAccountInfo] " + object->name; }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  void UpdateInfo();

  Link<DataString> dataLogin_;
  Link<DataResource> dataCredits_;
};

}  // namespace Morvik

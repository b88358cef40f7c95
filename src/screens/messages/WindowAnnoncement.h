#pragma once

#include <string>

#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

// A line of text for a few seconds, from an Annoncement with its key. A new one replaces it.
class WindowAnnoncement : public Window {
 public:
  Ref<engine::TextGraphic> label;
  float time = 3;  // seconds

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "[WindowAnnoncement] " + object->name; }

  static void Describe(engine::Type& type);

 protected:
  void Initialize() override;

 private:
  Routine Display(std::string key);

  Routine display_;
};

}  // namespace Morvik

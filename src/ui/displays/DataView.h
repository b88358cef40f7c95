#pragma once

#include <vector>

#include "engine/objects/Event.h"
#include "engine/objects/Type.h"

namespace engine {
class Button;
class Dictionary;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// A row of labels with a button, inside a window.
class DataView : public engine::Object {
 public:
  std::vector<Ref<engine::TextGraphic>> dataTexts;
  Ref<engine::Button> button;

  // When the button's press has played.
  engine::Event<>& OnClick() { return onClick_; }
  void Attach();
  // One value a label, in their order.
  void Set(engine::Dictionary* values);

  static void Describe(engine::Type& type);

 private:
  void OnPressed() { onClick_(); }

  engine::Event<> onClick_;
};

}  // namespace Morvik

#pragma once

#include <cstdint>

#include "core/messages/Subscriber.h"
#include "data/references/ReferenceGetter.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Shows the icon and the amount of one of the player's records, and follows its changes.
class ItemReferenceUniversalDrawer : public UIBase, public Subscriber {
 public:
  ReferenceGetter getter;
  Ref<engine::Image> icon;
  Ref<engine::TextGraphic> text;
  bool needTranslate = false;  // the record's text is a key
  bool asDigits = false;       // its number in place of its text
  int32_t digitsCount = 5;     // to which that is shortened

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  virtual void DrawNumber(double number);

 private:
  void Redraw();
};

}  // namespace Morvik

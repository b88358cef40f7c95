#pragma once

#include <cstdint>

#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"

namespace engine {
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// A language in the carousel. It gets the language, and the rectangle whose size it takes.
class ItemLanguage : public ListItem {
 public:
  Ref<engine::TextGraphic> textLanguageName;
  Ref<UTView> view;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemLanguage; }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override;

 private:
  void TakeSize();

  Ref<engine::Rectangle> pRect_;
};

}  // namespace Morvik

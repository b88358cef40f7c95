#pragma once

#include <string>

#include "core/messages/Sender.h"
#include "engine/maths/Color.h"
#include "screens/panels/IShopTabs.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Image;
}  // namespace engine

namespace Morvik {

// A tab of a shop, on the object of its button.
class WindowTabs : public UIBase, public Sender, public virtual IShopTabs {
 public:
  ItemShopType itemType{};
  engine::Color selectionColor{1, 235 / 255.0f, 4 / 255.0f, 1};
  engine::Color baseColor = engine::Color::Blue();
  Ref<engine::Image> bodyImage;

  void Collapse() override;
  void Open() override;
  void Show(bool showFlag) override { object->SetActive(showFlag); }
  // Of the button; the component's own switch is Component::SetEnabled.
  void SetEnabled(bool state) override;
  ItemShopType ItemType() override { return itemType; }
  std::string Description() override { return "[Window tabs] " + object->name; }
  void SetDescription(const std::string&) override {}

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnClick();
};

}  // namespace Morvik

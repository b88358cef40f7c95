#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "projects/merge/hud/BoostIconType.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// The icon of a boost, for a list of those that run.
class ItemBoostIconDunmarrows : public ListItem, public Subscriber {
 public:
  BoostIconType type = BoostIconType::None;
  std::string iconString;
  Ref<engine::TextGraphic> boostInfoText;
  Ref<engine::Image> icon;
  Ref<engine::Button> button;

  ItemBoostIconDunmarrows() { SetID(-1); }

  // Takes the icon, the key of its text, a number and the kind of boost.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemBoostIcon; }
  std::string Description() override { return "[ItemBoostIcon]"; }
  void SetDescription(const std::string&) override {}
  void Reaction(Message, const Params&) override {}

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik

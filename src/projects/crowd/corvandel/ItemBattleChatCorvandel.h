#pragma once

#include "projects/crowd/corvandel/PassingItem.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class IPlayerBase;
}

namespace Morvik::UI::CORVANDEL {

// A line of the kill feed, which goes after some seconds. It gets the killer and his victim, the keys of two
// captions, the path of a picture and whether that is seen, and the seconds.
class ItemBattleChatCorvandel : public PassingItem {
 public:
  Ref<engine::TextGraphic> textLeft;
  Ref<engine::TextGraphic> textRight;
  Ref<engine::TextGraphic> textMiddleTop;
  Ref<engine::TextGraphic> textMiddleBottom;
  Ref<engine::Image> icon;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemBattleChat; }

  static void Describe(engine::Type& type);

 protected:
  void WhenDisabled() override;

 private:
  static std::string NameOf(IPlayerBase* player);
  static void Write(engine::TextGraphic* label, const std::string& text);
};

}  // namespace Morvik::UI::CORVANDEL

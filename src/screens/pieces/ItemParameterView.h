#pragma once

#include <cstdint>

#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// An icon, a name and a value that stay above a point of the world. Its anchors belong into the lower left
// corner of a parent that covers the screen.
class ItemParameterView : public ListItem {
 public:
  Ref<engine::Image> icon;
  Ref<engine::Image> imageBG;
  Ref<engine::TextGraphic> name;
  Ref<engine::TextGraphic> value;
  engine::Vector2 posOffset;  // only its height counts
  Ref<UTView> view;

  // [path of the icon, key of the name, value, whether to colour the two, their colours, the point, the
  // offset, whether to show the background]
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemParameterView; }

  // The action is called once, when the view next ends an animation. Nothing happens without a view.
  void Animate(UIAnimationEvent event, const engine::Event<>& onComplete);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override { UpdatePosition(); }

 private:
  void UpdatePosition();
  void OnViewComplete(UTView* completed, UIAnimationEvent event);

  engine::Event<> onAnimComplete_;
  Link<engine::Transform> pointTrs_;
  Link<engine::Rectangle> parentRect_;
};

}  // namespace Morvik

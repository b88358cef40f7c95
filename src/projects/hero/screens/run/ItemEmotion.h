#pragma once

#include <string>

#include "engine/maths/Vector2.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// A speech bubble that follows a figure of the world. Takes that, and true for a bubble on its right side.
class ItemEmotion : public ListItem {
 public:
  Ref<engine::Image> bubleImage;
  Ref<engine::Sprite> leftBubleSprite;
  Ref<engine::Sprite> rightBubleSprite;
  engine::Vector2 offsetPosition = {-60, -30};  // from the figure, in units of the canvas

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemSpriteEmotion; }
  int32_t ID() override { return InstanceId(); }

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
  // The figure is gone.
  virtual void WhenLeftAlone() {}

 private:
  void Follow();

  Link<engine::Transform> root_;
};

// Takes the picture too, and goes with its figure.
class ItemSpriteEmotion : public ItemEmotion {
 public:
  Ref<engine::Image> emotionImage;
  Ref<engine::Sprite> defaultEmotionSprite;

  void Initialize(const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenLeftAlone() override { DestroySelf(); }
};

// Takes the key of a text too. It stays where its figure was.
class ItemTextEmotion : public ItemEmotion {
 public:
  Ref<engine::TextGraphic> emotionTextPlacer;
  std::string defaultEmotionTextKey;

  void Initialize(const Params& parameters) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik

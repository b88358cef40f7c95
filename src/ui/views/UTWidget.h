#pragma once

#include <cstdint>
#include <span>
#include <string>

#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Ref.h"
#include "ui/views/WidgetAnimation.h"

namespace engine {
class Graphic;
class Image;
class Label;
class Rectangle;
class RichLabel;
class Sprite;
class TextGraphic;
class Texture;
class Transform;
}  // namespace engine

namespace RUDevuz {

// One image or text of a view, whichever it is. What doesn't suit its kind changes nothing and is logged.
class UTWidget : public engine::Object {
 public:
  static constexpr int32_t DEFAULT_ANIMATION_SPEED = 10;
  static constexpr float DEFAULT_ANIMATION_TIME = 0.5f;

  // One of the three is set.
  Ref<engine::Label> text;
  Ref<engine::Image> image;
  Ref<engine::RichLabel> textTM;

  // Kept for whoever animates the widget.
  std::string key;       // the text to come
  float animValueF = 0;  // the fill to come
  WidgetAnimation Anim = WidgetAnimation::None;
  bool AlwaysAnimate = false;
  int32_t animSpeed = 0;
  float animTime = 0;
  int32_t soundVar = 0;
  int32_t animationSteps = 0;
  int32_t counter = 0;

  UTWidget() = default;
  explicit UTWidget(engine::Image* image);
  explicit UTWidget(engine::RichLabel* text);
  explicit UTWidget(engine::Label* text);

  bool IsText() const { return text || textTM; }
  bool IsImage() const { return image; }
  engine::Graphic* Widget() const;
  engine::Label* Text() const { return text; }
  engine::RichLabel* TextTM() const { return textTM; }
  engine::Image* Image() const { return image; }
  engine::Rectangle* Rect() const;
  engine::Transform* Transform() const;
  // Of the graphic's object.
  std::string Name() const;

  int32_t Speed() const { return animSpeed; }
  void SetSpeed(int32_t speed) { animSpeed = speed; }
  // In seconds; the default where neither a time nor a speed is set.
  float Time();
  void SetTime(float time) { animTime = time; }

  // These two only note what is to come; the Direct ones show it.
  void SetText(const std::string& value);
  void SetFill(float fill) { animValueF = fill; }
  void SetTextDirect(const std::string& value);
  void SetFillDirect(float fill);
  const std::string& Key() const { return key; }
  // What is shown.
  std::string TextValue() const;
  float Fill() const;
  // A number that is shown as its text.
  int32_t ValueIncrement() const { return valueIncrement_; }
  void SetValueIncrement(int32_t value);

  engine::Color Color() const;
  void SetColor(const engine::Color& color, bool withAlpha = true);
  float Alpha() const { return Color().a; }
  void SetAlpha(float alpha) { SetColor(Color().WithAlpha(alpha)); }

  // The local position is read, the anchored one written. Relative values add to the present ones.
  engine::Vector3 Position() const;
  void SetPos(engine::Vector2 position, bool relative = false);
  void SetXPos(float x, bool relative = false);
  void SetYPos(float y, bool relative = false);
  // Scales and sizes never fall below 0.
  engine::Vector3 Scale() const;
  void SetScale(engine::Vector2 scale, bool relative = false);
  engine::Vector2 Size() const;
  void SetSize(engine::Vector2 size, bool relative = false);
  // Angles in the world are read, local ones written.
  engine::Vector3 Rotation() const;
  void SetRot(const engine::Vector3& angles, bool relative = false);

  void SetImage(engine::Sprite* sprite, bool nativeSize = false);
  void SetImage(engine::Texture* texture, bool nativeSize = false);
  // Those of a PNG or JPEG file. Where they are broken or the picture is too large, the old one stays.
  void SetImage(std::span<const uint8_t> bytes, bool nativeSize = false);
  // Widgets don't load pictures by name: this changes nothing.
  void SetImage(const std::string& /*spriteName*/, bool /*nativeSize*/ = false) {}

  static void Describe(engine::Type& type);

 private:
  engine::TextGraphic* Label() const;
  void Refuse(const std::string& problem) const;

  int32_t valueIncrement_ = 0;
};

}  // namespace RUDevuz

/*
 * Puts one interface over an image or either kind of text. Calls find their target through Label
 * and Widget, and setters that don't suit the kind end in Refuse, which logs and leaves the
 * graphic alone. Colour, place, scale and size go straight to the graphic or its transform without
 * a null check, so a widget needs its graphic before they are used. The three picture setters form
 * a chain from bytes to texture to sprite.
 */
#include "ui/views/UTWidget.h"

#include <algorithm>

#include "core/toolkit/UTDebug.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/Label.h"
#include "engine/ui/canvas/RichLabel.h"
#include "engine/ui/layout/Rectangle.h"

namespace RUDevuz {

using Morvik::DebugType;
using Morvik::UTDebug;

UTWidget::UTWidget(engine::Image* image) : image(image) {}
UTWidget::UTWidget(engine::RichLabel* text) : textTM(text) {}
UTWidget::UTWidget(engine::Label* text) : text(text) {}

engine::TextGraphic* UTWidget::Label() const {
  // A plain label goes before a rich one if both are set.
  if (text) return text;
  return textTM;
}

engine::Graphic* UTWidget::Widget() const {
  // Text goes before an image; with nothing set the result is null, which Transform and Name allow
  // for.
  if (IsText()) return Label();
  return image;
}

engine::Transform* UTWidget::Transform() const { return Widget() ? Widget()->transform : nullptr; }

engine::Rectangle* UTWidget::Rect() const { return As<engine::Rectangle>(Transform()); }

std::string UTWidget::Name() const { return Widget() ? Widget()->object->name : ""; }

float UTWidget::Time() {
  // The default is stored, not just returned, so a speed set afterwards doesn't bring the time
  // back to 0. With speed 10 and time 0 the answer is 0.
  if (animTime == 0 && animSpeed == 0) animTime = DEFAULT_ANIMATION_TIME;
  return animTime;
}

void UTWidget::Refuse(const std::string& problem) const {
  UTDebug::Warning(DebugType::Widget, "{0} ('{1}')", problem, Name());
}

// Texts and fills

void UTWidget::SetText(const std::string& value) {
  if (!IsText()) return Refuse(engine::Text::Format("Cannot set text '{0}' for widget of type Image", value));
  key = value;
}

void UTWidget::SetTextDirect(const std::string& value) {
  if (!IsText()) return Refuse(engine::Text::Format("Cannot set text '{0}' for widget of type Image", value));
  Label()->SetText(value);
}

std::string UTWidget::TextValue() const {
  // For an image this is a fixed sentence, not an empty string.
  return IsText() ? Label()->Text() : "component is not of type Text";
}

void UTWidget::SetValueIncrement(int32_t value) {
  // The number is kept even if the widget is an image and its display is refused.
  valueIncrement_ = value;
  SetTextDirect(std::to_string(value));
}

float UTWidget::Fill() const {
  return image && image->kind == engine::ImageKind::Filled ? image->FillAmount() : 0;
}

void UTWidget::SetFillDirect(float fill) {
  if (!image) return Refuse(engine::Text::Format("Cannot set fill {0} for widget of type Text", fill));
  // Only a filled image has an amount to show; Fill reads 0 for the other kinds.
  if (image->kind != engine::ImageKind::Filled) {
    return Refuse(engine::Text::Format("Cannot set fill {0} for Image of type {1}", fill, image->kind));
  }
  image->SetFillAmount(fill);
}

// Colour and place

engine::Color UTWidget::Color() const { return Widget()->color; }

void UTWidget::SetColor(const engine::Color& color, bool withAlpha) {
  // Without alpha the present one stays: a colour with alpha 1 on a graphic at 0.5 is shown at
  // 0.5.
  Widget()->color = withAlpha ? color : color.WithAlpha(Alpha());
}

engine::Vector3 UTWidget::Position() const { return Transform()->LocalPosition(); }

void UTWidget::SetPos(engine::Vector2 position, bool relative) {
  if (relative) position += Rect()->AnchoredPosition();
  Rect()->SetAnchoredPosition3D(engine::Vector3::From(position));
}

void UTWidget::SetXPos(float x, bool relative) {
  // The other axis must not move: a relative step adds 0 to it, an absolute one writes its present
  // value back. From (10, 20), x = 5 gives (15, 20) if relative and (5, 20) if not.
  SetPos({x, relative ? 0 : Rect()->AnchoredPosition().y}, relative);
}

void UTWidget::SetYPos(float y, bool relative) {
  SetPos({relative ? 0 : Rect()->AnchoredPosition().x, y}, relative);
}

engine::Vector3 UTWidget::Scale() const { return Transform()->LocalScale(); }

void UTWidget::SetScale(engine::Vector2 scale, bool relative) {
  if (relative) scale += Scale().XY();
  // The limit applies to the sum, so a scale of 1 with a relative -1.5 ends at 0. Depth is set to
  // 1 each time.
  Transform()->SetLocalScale({std::max(scale.x, 0.0f), std::max(scale.y, 0.0f), 1});
}

engine::Vector2 UTWidget::Size() const { return Rect()->SizeDelta(); }

void UTWidget::SetSize(engine::Vector2 size, bool relative) {
  if (relative) size += Size();
  Rect()->SetSizeDelta({std::max(size.x, 0.0f), std::max(size.y, 0.0f)});
}

engine::Vector3 UTWidget::Rotation() const { return Transform()->EulerAngles(); }

void UTWidget::SetRot(const engine::Vector3& angles, bool relative) {
  Transform()->SetLocalEulerAngles(relative ? angles + Rotation() : angles);
}

// Pictures

void UTWidget::SetImage(engine::Sprite* sprite, bool nativeSize) {
  if (!image) {
    return Refuse(
        engine::Text::Format("Cannot set sprite '{0}' for widget of type Text", sprite ? sprite->name : ""));
  }
  image->SetSprite(sprite);
  // Comes after the sprite, so that the size is that of the new picture.
  if (nativeSize) image->SetNativeSize();
}

void UTWidget::SetImage(engine::Texture* texture, bool nativeSize) {
  // A null texture becomes a null sprite and is passed on as such.
  engine::Sprite* sprite = texture ? engine::Sprite::Create(texture) : nullptr;
  if (sprite) sprite->pivot = {0, 0};
  SetImage(sprite, nativeSize);
}

void UTWidget::SetImage(std::span<const uint8_t> bytes, bool nativeSize) {
  engine::Texture* texture = nullptr;
  try {
    texture = engine::Texture::Decode({bytes.begin(), bytes.end()});
  } catch (const std::exception& problem) {
    // Leaves before the picture is touched, which is how the old one stays.
    return engine::Log::Warning(Name() + " keeps its picture: " + problem.what(), Widget());
  }
  SetImage(texture, nativeSize);
}

void UTWidget::Describe(engine::Type& type) {
  // The coming fill, the counters and the shown number are not listed; they belong to the running
  // widget.
  type.Field("text", &UTWidget::text);
  type.Field("image", &UTWidget::image);
  type.Field("textTM", &UTWidget::textTM);
  type.Field("key", &UTWidget::key);
  type.Field("Anim", &UTWidget::Anim);
  type.Field("AlwaysAnimate", &UTWidget::AlwaysAnimate);
  type.Field("animSpeed", &UTWidget::animSpeed);
  type.Field("animTime", &UTWidget::animTime);
}
ENGINE_TYPE(UTWidget)

}  // namespace RUDevuz

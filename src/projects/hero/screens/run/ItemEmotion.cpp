/*
 * Places a speech bubble over a canvas panel and keeps it beside a figure of the world. Initialize
 * keeps a link to the figure, picks the background and places the bubble at once; each frame then
 * either follows the figure or, once the link is empty, calls WhenLeftAlone. The two derived items
 * run the base Initialize first and then fill in their own picture or text.
 */
#include "projects/hero/screens/run/ItemEmotion.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/graphics/Camera.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

void ItemEmotion::Initialize(const Params& parameters) {
  root_ = parameters.Get<engine::Transform>();
  ExtensionMethods::SafeSetSprite(bubleImage, parameters.Get<bool>() ? rightBubleSprite : leftBubleSprite);
  Follow();  // the first picture already shows it beside its speaker
}

void ItemEmotion::EachFrame() { root_ ? Follow() : WhenLeftAlone(); }

// The viewport runs from 0 to 1, so taking off 0.5 gives the distance from the middle as a share
// of the panel. On a panel of 800 by 600, a figure at (0.75, 0.5) gives (200, 0), and the usual
// offset makes it (140, -30). Without a camera or an outer panel the bubble stays where it was.
void ItemEmotion::Follow() {
  if (!root_) return;
  auto* camera = OptionalServices::MainCamera();
  const engine::Rectangle* panel = rectTransform->Outer();
  if (!camera || !camera->Camera() || !panel) return;
  const engine::Vector2 fromMiddle =
      camera->Camera()->WorldToViewport(root_->Position()).XY() - engine::Vector2(0.5f, 0.5f);
  rectTransform->SetAnchoredPosition(fromMiddle.Scaled(panel->Size()) + offsetPosition);
}

void ItemEmotion::Describe(engine::Type& type) {
  type.Field("bubleImage", &ItemEmotion::bubleImage);
  type.Field("leftBubleSprite", &ItemEmotion::leftBubleSprite);
  type.Field("rightBubleSprite", &ItemEmotion::rightBubleSprite);
  type.Field("offsetPosition", &ItemEmotion::offsetPosition);
}
ENGINE_TYPE(ItemEmotion)

void ItemSpriteEmotion::Initialize(const Params& parameters) {
  ItemEmotion::Initialize(parameters);
  auto* sprite = parameters.Get<engine::Sprite>();
  // A missing sprite falls back to the default one.
  if (emotionImage) emotionImage->SetSprite(sprite ? sprite : defaultEmotionSprite.Get());
}

void ItemSpriteEmotion::Describe(engine::Type& type) {
  type.Field("emotionImage", &ItemSpriteEmotion::emotionImage);
  type.Field("defaultEmotionSprite", &ItemSpriteEmotion::defaultEmotionSprite);
}
ENGINE_TYPE(ItemSpriteEmotion)

void ItemTextEmotion::Initialize(const Params& parameters) {
  ItemEmotion::Initialize(parameters);
  const auto text = parameters.Get<std::string>();
  // An empty key falls back to the default key before translation.
  ExtensionMethods::SafeSetText(emotionTextPlacer,
                                ExtensionMethods::Translate(text.empty() ? defaultEmotionTextKey : text));
}

void ItemTextEmotion::Describe(engine::Type& type) {
  type.Field("emotionTextPlacer", &ItemTextEmotion::emotionTextPlacer);
  type.Field("defaultEmotionTextKey", &ItemTextEmotion::defaultEmotionTextKey);
}
ENGINE_TYPE(ItemTextEmotion)

}  // namespace Morvik

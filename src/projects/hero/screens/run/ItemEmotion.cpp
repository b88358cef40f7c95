#include "projects/hero/screens/run/ItemEmotion.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/graphics/Camera.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/hero/player/IPlayerHero.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

void ItemEmotion::Initialize(const Params& parameters) {
  root_ = parameters.Get<engine::Transform>();
  ExtensionMethods::SafeSetSprite(bubleImage, parameters.Get<bool>() ? rightBubleSprite : leftBubleSprite);
  Follow();  // the first picture already shows it beside its speaker
}

void ItemEmotion::EachFrame() { root_ ? Follow() : WhenLeftAlone(); }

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
  if (emotionImage) emotionImage->SetSprite(sprite ? sprite : defaultEmotionSprite.Get());
}

void ItemSpriteEmotion::Describe(engine::Type& type) {
  type.Field("emotionImage", &ItemSpriteEmotion::emotionImage);
  type.Field("defaultEmotionSprite", &ItemSpriteEmotion::defaultEmotionSprite);
}
ENGINE_TYPE(ItemSpriteEmotion)

void ItemTextEmotion::Initialize(const Params& parameters) {
  isBehindHero_ = IsNearHero(parameters.Get<engine::Transform>());
  ItemEmotion::Initialize(parameters);
  if (isBehindHero_) ExtensionMethods::SafeSetSprite(bubleImage, plainBubleSprite);
  const auto text = parameters.Get<std::string>();
  ExtensionMethods::SafeSetText(emotionTextPlacer,
                                ExtensionMethods::Translate(text.empty() ? defaultEmotionTextKey : text));
}

bool ItemTextEmotion::IsNearHero(engine::Transform* speaker) const {
  auto* hero = OptionalServices::PlayerData<IPlayerHero>();
  return speaker && hero && hero->CanMove() &&
         std::abs(speaker->Position().x - hero->TransformPlayer()->Position().x) < nearHero;
}

void ItemTextEmotion::Follow() {
  const engine::Rectangle* panel = rectTransform->Outer();
  if (!panel) return;
  if (!isBehindHero_) {
    ItemEmotion::Follow();
    return StayInView(panel);
  }
  const engine::Vector2 corner = panel->Size().Scaled({-0.5f, 0.5f});
  rectTransform->SetAnchoredPosition(corner + behindHero);
}

// The words of somebody at the edge of the screen would be cut off.
void ItemTextEmotion::StayInView(const engine::Rectangle* panel) {
  constexpr float play = 60;  // or it would turn to and fro while its figure walks up and down there
  const float edge = panel->Size().x / 2;
  const bool hasNoRoom = EndOnTheRight() > edge - (isTurned_ ? play : 0);
  if (hasNoRoom != isTurned_) Turn();
  engine::Vector2 place = rectTransform->AnchoredPosition();
  const float farthest = edge - rectTransform->Area().x - rectTransform->Size().x;
  place.x = std::clamp(place.x, std::min(-edge - rectTransform->Area().x, farthest), farthest);
  rectTransform->SetAnchoredPosition(place);
}

float ItemTextEmotion::EndOnTheRight() const {
  const float figure = rectTransform->AnchoredPosition().x - offsetPosition.x;
  const float begin = rectTransform->Area().x;
  return figure +
         (isTurned_ ? -offsetPosition.x - begin : offsetPosition.x + begin + rectTransform->Size().x);
}

void ItemTextEmotion::Turn() {
  isTurned_ = !isTurned_;
  ExtensionMethods::SafeSetSprite(bubleImage, isTurned_ ? rightBubleSprite : leftBubleSprite);
  const engine::Vector2 pivot = rectTransform->Pivot();
  rectTransform->SetPivot({1 - pivot.x, pivot.y});
  offsetPosition.x = -offsetPosition.x;
  ItemEmotion::Follow();
}

void ItemTextEmotion::Describe(engine::Type& type) {
  type.Field("emotionTextPlacer", &ItemTextEmotion::emotionTextPlacer);
  type.Field("defaultEmotionTextKey", &ItemTextEmotion::defaultEmotionTextKey);
  type.Field("plainBubleSprite", &ItemTextEmotion::plainBubleSprite);
  type.Field("nearHero", &ItemTextEmotion::nearHero);
  type.Field("behindHero", &ItemTextEmotion::behindHero);
}
ENGINE_TYPE(ItemTextEmotion)

}  // namespace Morvik

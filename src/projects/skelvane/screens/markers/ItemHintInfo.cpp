#include "projects/skelvane/screens/markers/ItemHintInfo.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/hints/ExtensionsSkelvane.h"
#include "projects/skelvane/screens/hud/MatchScreens.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "units/controllers/IUnitController.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

namespace {

constexpr float bubbleOffset = -148;

}  // namespace

void ItemHintInfo::Initialize(const Params& parameters) {
  UTExtensions::SafeSetComplete(view, this, [this](UTView*, UIAnimationEvent event) {
    if (event == UIAnimationEvent::Close) object->SetActive(false);
  });
  Show(parameters.Get<engine::Transform>(), parameters.Get<std::string>());
}

void ItemHintInfo::Show(engine::Transform* point, const std::string& text) {
  point_ = point;
  follows_ = point != nullptr;
  auto* own = As<engine::Rectangle>(transform);
  own->SetAnchoredPosition(own->Outer()->Size() * 0.5f);
  ExtensionMethods::SafeSetText(caption, text);
  ExtensionMethods::SafeSetText(captionSize, text);
  Follow();
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
  object->SetActive(true);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

void ItemHintInfo::Hide() {
  follows_ = false;
  if (!UTExtensions::SafeAnimate(view, UIAnimationEvent::Close)) object->SetActive(false);
}

void ItemHintInfo::EachFrame() {
  if (!follows_) return;
  if (!point_ || !point_->object->IsActive()) return Hide();
  Follow();
}

void ItemHintInfo::Follow() {
  MatchScreens::Follow(transform, point_, bubbleOffset);
  if (!captionSize) return;
  constexpr float buttons = 460;  // the side of their corner of the screen
  auto* own = As<engine::Rectangle>(transform);
  auto* bubble = As<engine::Rectangle>(captionSize->transform);
  const engine::Vector2 place = own->AnchoredPosition();
  const float gap = std::abs(bubble->AnchoredPosition().x);
  const float end = own->Outer()->Width() - (place.y + bubble->AnchoredPosition().y < buttons ? buttons : 0);
  const float left = place.x - gap - bubble->Width();
  const bool fits = place.x + gap + bubble->Width() < end &&
                    (left < 0 || !CoversPlayer(place.x + gap, place.y + bubble->AnchoredPosition().y));
  bubble->SetPivot({fits ? 0.0f : 1.0f, bubble->Pivot().y});
  bubble->SetAnchoredPosition({fits ? gap : -gap, bubble->AnchoredPosition().y});
}

// Whether the player's own unit would be behind the bubble if its left edge were here.
bool ItemHintInfo::CoversPlayer(float x, float y) const {
  constexpr engine::Vector2 body = {60, 90};  // half of it, in units of the canvas
  IUnitController* unit = MatchScreens::LocalUnit();
  IMainCamera* camera = OptionalServices::MainCamera();
  if (!unit || !camera || !camera->Camera()) return false;
  const auto* bubble = As<engine::Rectangle>(captionSize->transform);
  const engine::Vector2 place =
      ExtensionsSkelvane::ToUIOnScreen(unit->Transform()->Position() + engine::Vector3::Up(),
                                       As<engine::Rectangle>(transform)->Outer()->Area(), 0);
  return place.x > x - body.x && place.x < x + bubble->Width() + body.x &&
         std::abs(place.y - y) < bubble->Height() / 2 + body.y;
}

void ItemHintInfo::Describe(engine::Type& type) {
  type.Field("caption", &ItemHintInfo::caption);
  type.Field("captionSize", &ItemHintInfo::captionSize);
  type.Field("view", &ItemHintInfo::view);
}
ENGINE_TYPE(ItemHintInfo)

}  // namespace Morvik

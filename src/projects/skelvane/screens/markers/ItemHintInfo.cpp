/*
 * Keeps a text bubble at a point of the scene until that point goes. Initialize ties the end of
 * the view's Close animation to switching the bubble off, then calls Show. From then on EachFrame
 * moves it along with the point, and calls Hide once the point is gone or inactive.
 */
#include "projects/skelvane/screens/markers/ItemHintInfo.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/screens/hud/MatchScreens.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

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
  // Half of the parent's size, so (400, 300) in one of 800 by 600.
  own->SetAnchoredPosition(own->Outer()->Size() * 0.5f);
  ExtensionMethods::SafeSetText(caption, text);
  ExtensionMethods::SafeSetText(captionSize, text);
  MatchScreens::Follow(transform, point_, bubbleOffset);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
  object->SetActive(true);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

void ItemHintInfo::Hide() {
  // Cleared first, or EachFrame would call Hide again in each frame of the closing animation.
  follows_ = false;
  // Where no animation starts, no Close event would switch it off later.
  if (!UTExtensions::SafeAnimate(view, UIAnimationEvent::Close)) object->SetActive(false);
}

void ItemHintInfo::EachFrame() {
  if (!follows_) return;
  if (!point_ || !point_->object->IsActive()) return Hide();
  MatchScreens::Follow(transform, point_, bubbleOffset);
}

void ItemHintInfo::Describe(engine::Type& type) {
  type.Field("caption", &ItemHintInfo::caption);
  type.Field("captionSize", &ItemHintInfo::captionSize);
  type.Field("view", &ItemHintInfo::view);
}
ENGINE_TYPE(ItemHintInfo)

}  // namespace Morvik

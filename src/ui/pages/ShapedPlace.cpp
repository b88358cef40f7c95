/*
 * Moves an object to a second place while the screen has the shape that IsFor accepts, and back
 * afterwards. Choose runs at the start and at each turn; on entering the shape it keeps the
 * current place in usual_, and on leaving it puts that back.
 */
#include "ui/pages/ShapedPlace.h"

#include <utility>

#include "engine/device/Screen.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

void ShapedPlace::WhenStarted() {
  engine::Client::Current().Of<engine::Screen>().turned.Add(this, &ShapedPlace::Choose);
  Choose();
}

void ShapedPlace::Choose() {
  const bool isThere = IsFor(engine::Client::Current().Of<engine::Screen>().IsLying());
  // Only a change of shape goes further. Otherwise a repeated call would save the special place as
  // the usual one.
  if (std::exchange(isThere_, isThere) == isThere) return;
  if (!isThere) return Put(usual_);
  // Saved anew at each entry, so whatever moved the object in the meantime is kept.
  Place place = usual_ = Now();
  place.position = position;
  place.rotation = rotation;
  place.scale = scale;
  // A size of (200, 0) differs from (0, 0) and replaces both sides; only with both at 0 does the
  // object's own size stay.
  if (size != engine::Vector2()) place.size = size;
  if (anchor != engine::Vector2(-1, -1)) place.anchorMin = place.anchorMax = anchor;
  Put(place);
}

ShapedPlace::Place ShapedPlace::Now() const {
  // The scale is a single number taken from x, which Put writes to x and y alike.
  Place place{transform->LocalPosition(), transform->LocalRotation(), transform->LocalScale().x, {}, {}, {}};
  if (const auto* area = As<engine::Rectangle>(transform)) {
    place.position = area->AnchoredPosition3D();
    place.size = area->SizeDelta();
    place.anchorMin = area->AnchorMin();
    place.anchorMax = area->AnchorMax();
  }
  return place;
}

void ShapedPlace::Put(const Place& place) {
  if (auto* area = As<engine::Rectangle>(transform)) {
    // The anchors come first, since the position is measured from them.
    area->SetAnchors(place.anchorMin, place.anchorMax);
    area->SetAnchoredPosition3D(place.position);
    area->SetSizeDelta(place.size);
  } else {
    transform->SetLocalPosition(place.position);
  }
  // What has no other value may have been changed by an animation.
  if (rotation != engine::Quaternion::Identity()) transform->SetLocalRotation(place.rotation);
  if (scale != 1) transform->SetLocalScale({place.scale, place.scale, 1});
}

void ShapedPlace::Describe(engine::Type& type) {
  type.SetOrder(10);  // after pages that scale themselves when they start
  type.Field("position", &ShapedPlace::position);
  type.Field("rotation", &ShapedPlace::rotation);
  type.Field("scale", &ShapedPlace::scale);
  type.Field("size", &ShapedPlace::size);
  type.Field("anchor", &ShapedPlace::anchor);
}
ENGINE_TYPE(ShapedPlace)

}  // namespace Morvik

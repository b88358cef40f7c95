/*
 * Registers a UI element with the tutorial for as long as it exists, and switches its canvas
 * between raised and own sorting. Without a tutorial service, registration is skipped.
 */
#include "economy/tutorials/ItemTutorial.h"

#include "core/services/OptionalServices.h"
#include "economy/tutorials/ITutorial.h"
#include "engine/objects/Type.h"

namespace Morvik {

void ItemTutorial::WhenCreated() {
  // The tutorial files the item under its id, so the id must be set by now and stay the same until
  // removal.
  if (ITutorial* tutorial = OptionalServices::Tutorial()) tutorial->AddTutorialItem(this);
  // Remembered before anything raises the canvas, since ResetCanvas restores these values.
  if (canvas) ownSorting_ = {canvas->overrideSorting, canvas->sortingLayer, canvas->sortingOrder};
}

void ItemTutorial::WhenDestroyed() {
  if (ITutorial* tutorial = OptionalServices::Tutorial()) tutorial->RemoveTutorialItem(this);
}

engine::Rectangle* ItemTutorial::RectTransform() {
  return rectTransform ? rectTransform.Get() : As<engine::Rectangle>(transform);
}

void ItemTutorial::Sort(const Sorting& sorting) {
  if (!canvas) return;
  canvas->overrideSorting = sorting.overrideSorting;
  canvas->sortingLayer = sorting.sortingLayerId;
  canvas->sortingOrder = sorting.sortingOrder;
}

void ItemTutorial::Describe(engine::Type& type) {
  type.Field("id", &ItemTutorial::id);
  type.Field("rectTransform", &ItemTutorial::rectTransform);
  type.Field("canvas", &ItemTutorial::canvas);
}

ENGINE_TYPE(ItemTutorial)

}  // namespace Morvik

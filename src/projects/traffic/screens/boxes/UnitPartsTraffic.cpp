/*
 * Draws how much of a car has been collected, either as a picture for each part or as one picture
 * with a bar. InitState sets an amount without a flight. SetNewDetail moves to a new amount, lets
 * the added part fly in and keeps the caller's event until the landing, when
 * OnEndAnimationAdditional calls it and clears the labels.
 */
#include "projects/traffic/screens/boxes/UnitPartsTraffic.h"

#include <algorithm>
#include <utility>

#include "engine/objects/Type.h"
#include "engine/scene/Scenes.h"
#include "screens/pieces/ItemImage.h"
#include "ui/displays/SliderAnimator.h"

namespace Morvik::TRAFFIC::UI {

float UnitPartsTraffic::EnabledPartsCount() const {
  if (isSinglePart) return progressFiller ? progressFiller->Value() : 0;
  return static_cast<float>(
      std::ranges::count_if(parts, [](const auto& part) { return part && part->Enabled(); }));
}

void UnitPartsTraffic::InitState(float count) {
  if (isSinglePart) {
    if (singlePart) singlePart->SetState(false, "");
    if (progressFiller) progressFiller->InitValue(count);
    return;
  }
  for (size_t i = 0; i < parts.size(); i++) {
    // A fraction lights the part that it has begun: a count of 2.5 turns on places 0, 1 and 2.
    if (parts[i]) parts[i]->SetState(static_cast<float>(i) < count, "");
  }
}

void UnitPartsTraffic::SetNewDetail(float number, const engine::Vector3& fromPosition,
                                    const std::string& label, const engine::Event<>& OnEndAnimation) {
  OnAnimateComplete_ = OnEndAnimation;
  const engine::Event<> landed{this, &UnitPartsTraffic::OnEndAnimationAdditional};
  if (isSinglePart && singlePart) {
    singlePart->SetState(false, "");
    singlePart->AnimateMovingFrom(fromPosition, label, landed);
    // The bar starts towards the new share at once and doesn't wait for the landing.
    if (progressFiller) progressFiller->StartCounter(number);
    return;
  }
  bool isFlying = false;
  for (size_t i = 0; i < parts.size(); i++) {
    if (!parts[i]) continue;
    const auto place = static_cast<float>(i);
    // The range from number - 1 up to but not including number holds one whole place. With number
    // 3, place 2 flies, places 0 and 1 are shown and those from 3 on are off.
    if (place < number - 1 || place >= number) {
      parts[i]->SetState(place < number, "");
    } else {
      isFlying = true;
      parts[i]->AnimateMovingFrom(fromPosition, label, landed);
    }
  }
  const bool isFull =
      static_cast<float>(parts.size()) <= number || (progressFiller && progressFiller->Value() >= 1);
  // Without a flight there is no landing to report the end. With 5 parts and number 6, the range
  // starts at 5, past the last place, so the caller's event is called here.
  if (!isFlying && isFull) OnEndAnimationAdditional();
}

void UnitPartsTraffic::EndFlights() {
  if (singlePart) singlePart->EndFlight();
  for (ItemImage* part : parts) {
    if (part) part->EndFlight();
  }
}

void UnitPartsTraffic::OnEndAnimationAdditional() {
  // The event is taken out before the call, so that a handler may start another flight and store
  // its own event without losing it.
  const engine::Event<> completed = std::exchange(OnAnimateComplete_, {});
  completed();
  // The single picture is seen just while it flies; the bar keeps the amount.
  if (isSinglePart && singlePart) singlePart->SetState(false, "");
  // Where it lies now, the amount would look like a sign on the part.
  for (ItemImage* part : parts) {
    if (part) part->SetState(part->Enabled(), "");
  }
}

void UnitPartsTraffic::DestroySelf() { engine::Scenes::Destroy(object); }

void UnitPartsTraffic::Describe(engine::Type& type) {
  type.Field("parts", &UnitPartsTraffic::parts);
  type.Field("isSinglePart", &UnitPartsTraffic::isSinglePart);
  type.Field("singlePart", &UnitPartsTraffic::singlePart);
  type.Field("progressFiller", &UnitPartsTraffic::progressFiller);
}
ENGINE_TYPE(UnitPartsTraffic)

}  // namespace Morvik::TRAFFIC::UI

/*
 * Fills one entry of the prize strip and watches it move past the arrow. Initialize stores the
 * prize and the arrow, darkens the entry and starts a routine that compares positions once a
 * frame. When the start edge reaches the arrow, the routine lights the entry, animates the arrow
 * and plays the sound; at the end edge it darkens the entry again.
 */
#include "projects/traffic/screens/boxes/ItemRewardInfoTraffic.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/references/ReferenceName.h"
#include "economy/prices/IPrice.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/colors/IColorScheme.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::TRAFFIC {

void ItemRewardInfoTraffic::Initialize(const Params& parameters) {
  UpdateData(parameters.Get<IPrice>(), parameters.Get<engine::Transform>(), parameters.Get<int32_t>());
}

void ItemRewardInfoTraffic::UpdateData(IPrice* reward, engine::Transform* arrow, int32_t index) {
  arrowTrs_ = arrow;
  arrowAnimation_ = arrow ? arrow->object->Get<UTView>() : nullptr;
  transform->SetSiblingIndex(index);
  if (view) view->index = index;
  reward_ = reward;
  // An entry can be initialized again for another box, and a watch left from the last prize would
  // change the colours of the new one.
  highlight_.Stop();
  if (!reward) return object->SetActive(false);
  ExtensionMethods::SafeSetSprite(icon, reward->GetIcon({}));
  ReferenceName* resource = reward->ReferenceResource();
  ExtensionMethods::SafeSetText(type,
                                resource ? ExtensionMethods::Translate(resource->GetString({"name"})) : "");
  Light(false);
  // The watch starts on an active object only, so an owner that reuses a hidden entry has to
  // activate it before Initialize.
  if (object->IsActive()) Start(CheckArrowPosition(), &highlight_);
}

void ItemRewardInfoTraffic::Light(bool isLit) {
  ExtensionMethods::SafeSetColor(icon, isLit ? activeColor : disabledColor);
  auto* scheme = OptionalServices::ByKey<IColorScheme>(StaticType::ColorSchemeSystem);
  const engine::Color grey{0.5f, 0.5f, 0.5f, 1};
  // The scheme's key is the prize's right text plus a suffix: "abc" gives "abc_bg" when lit and
  // "abc_bg_disabled" when dark. Grey stands in without a scheme.
  const std::string key = reward_->TextRight() + (isLit ? "_bg" : "_bg_disabled");
  ExtensionMethods::SafeSetColor(bg, scheme ? scheme->GetColor(key, grey) : grey);
}

bool ItemRewardInfoTraffic::IsArrowBefore(const engine::Transform* edge) const {
  // With the arrow at x = 500, an edge at 620 gives true and one at 500 or less gives false. A
  // missing edge or arrow, or a disabled entry, also gives false, which ends the loops that wait
  // on this.
  return object->IsActive() && IsEnabled() && arrowTrs_ && edge &&
         arrowTrs_->Position().x < edge->Position().x;
}

// One that has passed the arrow before the strip runs stays dark.
Routine ItemRewardInfoTraffic::CheckArrowPosition() {
  co_await engine::NextFrame();
  if (!IsArrowBefore(separatorStartTrs)) co_return;
  while (IsArrowBefore(separatorStartTrs)) co_await engine::NextFrame();
  Light(true);
  co_await engine::NextFrame();
  UTExtensions::SafeAnimate(arrowAnimation_, UIAnimationEvent::Custom1);
  ExtensionMethods::SafePlay(arrowCrossSound);
  while (IsArrowBefore(separatorEndTrs)) co_await engine::NextFrame();
  Light(false);
}

void ItemRewardInfoTraffic::WhenEnabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Open); }

void ItemRewardInfoTraffic::WhenDisabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate); }

void ItemRewardInfoTraffic::Describe(engine::Type& type) {
  type.Field("activeColor", &ItemRewardInfoTraffic::activeColor);
  type.Field("disabledColor", &ItemRewardInfoTraffic::disabledColor);
  type.Field("icon", &ItemRewardInfoTraffic::icon);
  type.Field("bg", &ItemRewardInfoTraffic::bg);
  type.Field("type", &ItemRewardInfoTraffic::type);
  type.Field("separatorStartTrs", &ItemRewardInfoTraffic::separatorStartTrs);
  type.Field("separatorEndTrs", &ItemRewardInfoTraffic::separatorEndTrs);
  type.Field("arrowCrossSound", &ItemRewardInfoTraffic::arrowCrossSound);
  type.Field("view", &ItemRewardInfoTraffic::view);
}
ENGINE_TYPE(ItemRewardInfoTraffic)

}  // namespace Morvik::UI::TRAFFIC

#include "projects/traffic/screens/boxes/PanelResourcesTraffic.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/objects/Type.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/screens/boxes/ItemResourceTraffic.h"
#include "ui/pages/Page.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void PanelResourcesTraffic::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  UTExtensions::SafeSetComplete(view, this, &PanelResourcesTraffic::OnViewComplete);
  ExtensionMethods::SafeSubscribe(longsKeys, this, &PanelResourcesTraffic::UpdateLootboxState);
  UpdateLootboxState();
}

void PanelResourcesTraffic::WhenEnabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Open); }

void PanelResourcesTraffic::WhenDisabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate); }

void PanelResourcesTraffic::OnViewComplete(UTView* source, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Open) source->PlayAnimation(UIAnimationEvent::Hold);
}

void PanelResourcesTraffic::Reaction(Message message, const Params& parameters) {
  if (message == Message::RandomBonusBought) {
    auto* reward = parameters.Get<ReferenceRewardUniversal>();
    if (reward && reward->ResourceType() == ReferenceType::LootBoxes)
      ExtensionMethods::SafeSetGOstate(presentHint, true);
  }
  const Page page = message == Message::SetPage ? parameters.Get<Page>() : Page::None;
  if (page == Page::None) return;
  // Some lie close to the gate, and the result comes a moment later.
  if (page != Page::Result) ExtensionMethods::SafeSetGOstate(presentHint, false);
  pageChecker->ProcessPage(page);
  HideWhenComplete();
}

// Full slots need no hint, and once the player owns all legendary cars, he needs no keys.
void PanelResourcesTraffic::HideWhenComplete() {
  const auto* keys = longsKeys.GetData<DataLong>();
  auto* cars = ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units);
  const bool needsKeys = !cars || cars->NextLegendaryUnit();
  if (!needsKeys) ExtensionMethods::SafeSetGOstate(keysPlace, false);
  if (!needsKeys || (keys && keys->Value() >= maxKeyShowCount))
    ExtensionMethods::SafeSetGOstate(keysHint, false);
}

void PanelResourcesTraffic::UpdateLootboxState() {
  const auto* keys = longsKeys.GetData<DataLong>();
  if (!keysPlace || !keys) return;
  for (int32_t i = 0; i < maxKeyShowCount; i++) {
    const bool isHeld = i < keys->Value();
    if (static_cast<size_t>(i) < itemsResources_.size()) {
      itemsResources_[static_cast<size_t>(i)]->SetState(isHeld);
    } else {
      itemsResources_.push_back(ExtensionMethods::Create<ItemResourceTraffic>(
          UIItemType::ItemResource, keysPlace, {onKeySprite, offKeySprite, isHeld}));
    }
  }
  HideWhenComplete();
}

void PanelResourcesTraffic::Describe(engine::Type& type) {
  type.Field("pageChecker", &PanelResourcesTraffic::pageChecker);
  type.Field("longsKeys", &PanelResourcesTraffic::longsKeys);
  type.Field("keysPlace", &PanelResourcesTraffic::keysPlace);
  type.Field("keysHint", &PanelResourcesTraffic::keysHint);
  type.Field("presentHint", &PanelResourcesTraffic::presentHint);
  type.Field("onKeySprite", &PanelResourcesTraffic::onKeySprite);
  type.Field("offKeySprite", &PanelResourcesTraffic::offKeySprite);
  type.Field("maxKeyShowCount", &PanelResourcesTraffic::maxKeyShowCount);
  type.Field("view", &PanelResourcesTraffic::view);
}
ENGINE_TYPE(PanelResourcesTraffic)

}  // namespace Morvik

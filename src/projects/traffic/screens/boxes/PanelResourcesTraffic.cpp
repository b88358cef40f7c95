/*
 * Keeps a row of key slots in step with the number of keys held, and passes page changes to the
 * page checker. WhenStarted subscribes to UI messages and to the key count, then fills the row.
 * Later changes of the count run the same update, which reuses the slots it has made.
 */
#include "projects/traffic/screens/boxes/PanelResourcesTraffic.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "engine/objects/Type.h"
#include "projects/traffic/screens/boxes/ItemResourceTraffic.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void PanelResourcesTraffic::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  UTExtensions::SafeSetComplete(view, this, &PanelResourcesTraffic::OnViewComplete);
  ExtensionMethods::SafeSubscribe(longsKeys, this, &PanelResourcesTraffic::UpdateLootboxState);
  // The subscription reports later changes, so the first count has to be read here.
  UpdateLootboxState();
}

void PanelResourcesTraffic::WhenEnabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Open); }

void PanelResourcesTraffic::WhenDisabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate); }

void PanelResourcesTraffic::OnViewComplete(UTView* source, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Open) source->PlayAnimation(UIAnimationEvent::Hold);
}

void PanelResourcesTraffic::Reaction(Message message, const Params& parameters) {
  // Other messages count as Page::None, which is dropped, so what was shown for the last page
  // stays.
  const Page page = message == Message::SetPage ? parameters.Get<Page>() : Page::None;
  if (page != Page::None) pageChecker->ProcessPage(page);
}

void PanelResourcesTraffic::UpdateLootboxState() {
  const auto* keys = longsKeys.GetData<DataLong>();
  if (!keysPlace || !keys) return;
  for (int32_t i = 0; i < maxKeyShowCount; i++) {
    // With 2 keys and 3 slots, slots 0 and 1 are filled and slot 2 is empty. With 5 keys the three
    // slots are filled and the surplus isn't shown.
    const bool isHeld = i < keys->Value();
    if (static_cast<size_t>(i) < itemsResources_.size()) {
      itemsResources_[static_cast<size_t>(i)]->SetState(isHeld);
    } else {
      // Slots are added in order, so i is the size of the list here. This slot gets its sprites as
      // paths.
      itemsResources_.push_back(ExtensionMethods::Create<ItemResourceTraffic>(
          UIItemType::ItemResource, keysPlace, {onKeySprite, offKeySprite, isHeld}));
    }
  }
}

void PanelResourcesTraffic::Describe(engine::Type& type) {
  type.Field("pageChecker", &PanelResourcesTraffic::pageChecker);
  type.Field("longsKeys", &PanelResourcesTraffic::longsKeys);
  type.Field("keysPlace", &PanelResourcesTraffic::keysPlace);
  type.Field("onKeySprite", &PanelResourcesTraffic::onKeySprite);
  type.Field("offKeySprite", &PanelResourcesTraffic::offKeySprite);
  type.Field("maxKeyShowCount", &PanelResourcesTraffic::maxKeyShowCount);
  type.Field("view", &PanelResourcesTraffic::view);
}
ENGINE_TYPE(PanelResourcesTraffic)

}  // namespace Morvik

/*
 * Runs the entrance of a shop card as a chain of animations, where the end of one starts the next:
 * enabling plays Delay, its end plays Open with the sound, and the end of Open settles on Custom1
 * or Custom2. Derived cards supply the offer and the reaction to a press.
 */
#include "projects/skelvane/screens/shop/ItemShopBase.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/offers/DataAction.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/sound/SoundGetter.h"
#include "ui/views/UIAnimationEvent.h"

namespace Morvik {

void ItemShopBase::WhenCreated() {
  ItemSkelvane::WhenCreated();
  UTExtensions::SafeSetComplete(view, this, &ItemShopBase::OnViewAnimationComplete);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
  UTExtensions::SafeSetPress(button, this, &ItemShopBase::OnClick);
}

void ItemShopBase::SetAnimationState(UIAnimationEvent event) {
  if (object->IsActive()) UTExtensions::SafeAnimate(view, event);
}

void ItemShopBase::OnViewAnimationComplete(UTView*, UIAnimationEvent event) {
  // Custom1 is for a card that holds an offer by the time Open ends, Custom2 for one without.
  if (event == UIAnimationEvent::Open)
    SetAnimationState(offer ? UIAnimationEvent::Custom1 : UIAnimationEvent::Custom2);
  if (event != UIAnimationEvent::Delay) return;
  SetAnimationState(UIAnimationEvent::Open);
  // SetAnimationState checks activity for the animation alone, so the sound needs its own check.
  if (object->IsActive()) ExtensionMethods::SafePlay(soundOpen);
}

void ItemShopBase::Describe(engine::Type& type) {
  type.Field("button", &ItemShopBase::button);
  type.Field("buttonBG", &ItemShopBase::buttonBG);
  type.Field("warningPlace", &ItemShopBase::warningPlace);
  type.Field("soundOpen", &ItemShopBase::soundOpen);
}
ENGINE_TYPE(ItemShopBase)

}  // namespace Morvik

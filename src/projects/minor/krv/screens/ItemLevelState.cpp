/*
 * Draws one block of the run as a set of marks and redraws it as the block changes. Initialize
 * takes the block, listens to its two events and calls UpdateData, which the block's OnChanged
 * then calls again. Apart from the data, enabling the item starts a Delay animation, and the end
 * of that one starts Open.
 */
#include "projects/minor/krv/screens/ItemLevelState.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "projects/minor/krv/run/GeneratedBlock.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::KRV {

void ItemLevelState::WhenCreated() {
  ListItem::WhenCreated();
  UTExtensions::SafeSetComplete(view, this, &ItemLevelState::OnViewComplete);
}

void ItemLevelState::WhenEnabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Delay); }

void ItemLevelState::WhenDisabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate); }

void ItemLevelState::OnViewComplete(UTView* source, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Delay) source->PlayAnimation(UIAnimationEvent::Open);
}

void ItemLevelState::Initialize(const Params& parameters) {
  if (view) view->index = parameters.Get<int32_t>();
  // The old block's listeners go before levelInfo_ is overwritten; afterwards that block could no
  // longer be reached from here.
  OnDestroyBlock();
  levelInfo_ = parameters.Get<GeneratedBlock>();
  if (levelInfo_) {
    levelInfo_->OnChanged.Add(this, &ItemLevelState::UpdateData);
    levelInfo_->OnBlockDestroyed.Add(this, &ItemLevelState::OnDestroyBlock);
  }
  UpdateData();
}

void ItemLevelState::UpdateData() {
  // With no block there is nothing to draw, so the whole item is switched off.
  if (!levelInfo_) return object->SetActive(false);
  const bool isBoss = levelInfo_->IsBoss();
  if (itemBG) itemBG->SetEnabled(!isBoss);
  ExtensionMethods::SafeSetGOstate(bossPlace, isBoss);
  ExtensionMethods::SafeSetGOstate(bonusesPlace, levelInfo_->IsBonus());
  // Being a boss outranks progress: a completed boss shows bossPlace without completedPlace, while
  // a completed ordinary block shows completedPlace.
  ExtensionMethods::SafeSetGOstate(completedPlace, levelInfo_->Completed() && !isBoss);
  ExtensionMethods::SafeSetGOstate(currentPlace, levelInfo_->Current() && !isBoss);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Click);
}

void ItemLevelState::OnDestroyBlock() {
  if (!levelInfo_) return;
  levelInfo_->OnChanged.RemoveAll(this);
  levelInfo_->OnBlockDestroyed.RemoveAll(this);
}

void ItemLevelState::Describe(engine::Type& type) {
  type.Field("completedPlace", &ItemLevelState::completedPlace);
  type.Field("currentPlace", &ItemLevelState::currentPlace);
  type.Field("bonusesPlace", &ItemLevelState::bonusesPlace);
  type.Field("bossPlace", &ItemLevelState::bossPlace);
  type.Field("itemBG", &ItemLevelState::itemBG);
  type.Field("view", &ItemLevelState::view);
}
ENGINE_TYPE(ItemLevelState)

}  // namespace Morvik::UI::KRV

/*
 * Folds and unfolds a panel of quick message buttons, which it builds for the team of the player's
 * unit. Taps, button events and game messages lead to Show, which refreshes the buttons and then
 * runs Fold or Unfold. Where an animation plays, the callbacks from WhenCreated switch objects off
 * at its end; where none can, the caller does so at once.
 */
#include "projects/skelvane/screens/messages/PanelMessages.h"

#include <algorithm>

#include "combat/interaction/LocalUnit.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceType.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/screens/messages/ItemMessageButton.h"
#include "projects/skelvane/screens/messages/ReferenceMessage.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void PanelMessages::WhenCreated() {
  UTExtensions::SafeSetComplete(missClickArea, this, [this] { Show(false); });
  UTExtensions::SafeSetPress(openButton, this, [this] { Show(true); });
  UTExtensions::SafeSetComplete(viewButtonsPlace, this, [this](UTView*, UIAnimationEvent event) {
    if (event == UIAnimationEvent::Close) ExtensionMethods::SafeSetGOstate(panelButtons, false);
  });
  UTExtensions::SafeSetComplete(viewOpenButton, this, [this](UTView*, UIAnimationEvent event) {
    if (event == UIAnimationEvent::Disable && hideButtonOnShow)
      ExtensionMethods::SafeSetGOstate(openButton, false);
  });
}

void PanelMessages::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  Show(false);
  UTExtensions::SafeAnimate(viewOpenButton, UIAnimationEvent::Actuate);
  // Must follow Show, whose Fold switches this button on if there are items already.
  ExtensionMethods::SafeSetGOstate(openButton, false);  // until the player has a unit
}

void PanelMessages::Reaction(Message message, const Params&) {
  const bool isOver = message == Message::ToHangar || message == Message::EndGame;
  const bool isCovered = message == Message::ShowPanel || message == Message::SetPage;
  // A new unit calls for Show even while folded, as this builds its buttons and brings up the open
  // button. The other messages only matter to an unfolded panel.
  if (message == Message::PlayerInstantiated || (isUnfolded_ && (isOver || isCovered))) Show(false);
  if (!isOver) return;
  ExtensionMethods::SafeSetGOstate(panelButtons, false);  // a hidden HUD would keep it for the next match
  if (!UTExtensions::SafeAnimate(viewOpenButton, UIAnimationEvent::Disable))
    ExtensionMethods::SafeSetGOstate(openButton, false);
}

void PanelMessages::Show(bool open) {
  isUnfolded_ = open;
  // Has to run before Fold, which shows the open button only if there are items.
  UpdateItems();
  ExtensionMethods::SafeSetGOstate(missClickArea, open);
  ExtensionMethods::SafeSetAlpha(canvasAlpha, open ? 1 : 0);
  if (open) {
    Unfold();
  } else {
    Fold();
  }
}

void PanelMessages::Unfold() {
  if (!UTExtensions::SafeAnimate(viewOpenButton, UIAnimationEvent::Disable) && hideButtonOnShow)
    ExtensionMethods::SafeSetGOstate(openButton, false);
  UTExtensions::SafeAnimate(viewButtonsPlace, UIAnimationEvent::Actuate);
  // The end of the last Close has switched the panel off, so it is switched on again before Open
  // plays.
  ExtensionMethods::SafeSetGOstate(panelButtons, true);
  UTExtensions::SafeAnimate(viewButtonsPlace, UIAnimationEvent::Open);
}

void PanelMessages::Fold() {
  // The panel stays active while Close plays; its callback hides it afterwards.
  if (!UTExtensions::SafeAnimate(viewButtonsPlace, UIAnimationEvent::Close))
    ExtensionMethods::SafeSetGOstate(panelButtons, false);
  ExtensionMethods::SafeSetGOstate(openButton, !messageItems_.empty());
  UTExtensions::SafeAnimate(viewOpenButton, UIAnimationEvent::Enable);
}

void PanelMessages::UpdateItems() {
  IUnitController* unit = LocalUnit::Current();
  // For the same team the buttons are kept, so opening the panel again costs nothing.
  if (!unit || unit->Team() == lastTeam_) return;
  lastTeam_ = unit->Team();
  ListItem::DestroyAll(messageItems_);
  const auto records =
      ExtensionsBase::GetRefs<ReferenceMessages>(ReferenceType::Messages)->GetMessagesByTeam(lastTeam_);
  // Record and place share an index. With 8 records and 6 places the last two are ignored, and if
  // the second record is skipped below, the second place stays empty instead of going to the next
  // one.
  for (size_t i = 0; i < std::min(records.size(), emojiPlaces.size()); i++) {
    ReferenceMessage* record = records[i];
    // Only records that are drawn as a bare icon, without a caption, get a button here.
    if (!record->draw || !record->hasButtonIcon || record->hasButtonCaption) continue;
    messageItems_.push_back(
        ExtensionMethods::Create<ItemMessageButton>(UIItemType::ItemMessageButton, emojiPlaces[i], {record}));
    // The button raises this with false, so a tap on it folds the panel.
    messageItems_.back()->OnClose.Add(this, &PanelMessages::Show);
  }
}

void PanelMessages::Describe(engine::Type& type) {
  type.Field("panelButtons", &PanelMessages::panelButtons);
  type.Field("missClickArea", &PanelMessages::missClickArea);
  type.Field("emojiPlaces", &PanelMessages::emojiPlaces);
  type.Field("openButton", &PanelMessages::openButton);
  type.Field("hideButtonOnShow", &PanelMessages::hideButtonOnShow);
  type.Field("canvasAlpha", &PanelMessages::canvasAlpha);
  type.Field("viewButtonsPlace", &PanelMessages::viewButtonsPlace);
  type.Field("viewOpenButton", &PanelMessages::viewOpenButton);
  type.Method("Show", &PanelMessages::Show);
}
ENGINE_TYPE(PanelMessages)

}  // namespace Morvik

/*
 * Shows the large portrait of a character, bright when he is selected and faint when he is a
 * neighbour of the selected one. ItemClick brings the selected id, which Select compares with the
 * portrait's own id and those of its two neighbours. Lock and tint follow the character's record
 * through UpdateState, apart from the selection. Both write to the same icon colour, so
 * UpdateState sets the tint and keeps the alpha that Select has chosen.
 */
#include "projects/skelvane/screens/characters/ItemUnitStatesSkelvane.h"

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/profile/IProfileCommon.h"
#include "engine/maths/Color.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/screens/characters/ItemUnitInRing.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace Morvik {

void ItemUnitStatesSkelvane::WhenCreated() {
  ItemUnitInRing::WhenCreated();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  UTExtensions::SafeSetComplete(view, this, &ItemUnitStatesSkelvane::OnViewEnds);
}

void ItemUnitStatesSkelvane::Initialize(const Params& parameters) {
  UpdateItem(parameters.Get<DataUnitSkelvane>());
}

void ItemUnitStatesSkelvane::Reaction(Message message, const Params& parameters) {
  if (message == Message::ItemClick) Select(parameters.Get<std::string>());
}

void ItemUnitStatesSkelvane::UpdateItem(DataUnitSkelvane* unit) {
  // Unlike a null passed to Bind, a null here changes nothing: the portrait keeps following its
  // present character.
  if (!unit) return;
  Bind(unit);
  ExtensionMethods::SafeSetSprite(unitIcon, unit->Reference()->GetIcon({"full"}));
}

void ItemUnitStatesSkelvane::UpdateState() {
  // Without a character this is false, so the lock is hidden.
  const bool locked = Data() && !Data()->Available(Payer());
  // The alpha tells whether it is selected.
  if (Data() && unitIcon) unitIcon->color = (locked ? lockedColor : normalColor).WithAlpha(unitIcon->color.a);
  ExtensionMethods::SafeSetGOstate(lockIcon, locked);
  ExtensionMethods::SafeSetGOstate(lockText, locked);
}

// If A comes before B and C after it, selecting B makes A find B as its next: A moves to the first
// place and plays Custom1. C finds B as its previous, moves to the last place and plays Custom2.
// In a ring of two both neighbours are the same, and the first branch wins.
void ItemUnitStatesSkelvane::Select(const std::string& id) {
  selected_ = id == RefID();
  // Decided before the animations, so that a portrait which was hidden is active when its view
  // starts to play.
  object->SetActive(selected_ || id == NextUnitID || id == PreUnitID);
  if (id == NextUnitID) {
    transform->SetSiblingIndex(0);
    UTExtensions::SafeAnimate(view, UIAnimationEvent::Custom1);
  } else if (id == PreUnitID) {
    transform->SetSiblingIndex(INT32_MAX);
    UTExtensions::SafeAnimate(view, UIAnimationEvent::Custom2);
  } else if (selected_) {
    UTExtensions::SafeAnimate(view, UIAnimationEvent::Select);
  }
  const float alpha = selected_ ? 1 : 0.3f;
  ExtensionMethods::SafeSetAlpha(unitIcon, alpha);
  ExtensionMethods::SafeSetAlpha(lockIcon, alpha);
  // The lock's text disappears on a neighbour, while its icon only fades.
  ExtensionMethods::SafeSetAlpha(lockText, selected_ ? 1 : 0);
  // One step above the base order draws the selected portrait over its neighbours.
  if (canvas) canvas->sortingOrder = baseCanvasOrder + (selected_ ? 1 : 0);
}

// The selected portrait stays in Hold. A neighbour runs on from Custom1 or Custom2 through Cease
// to Actuate, one step at each call.
void ItemUnitStatesSkelvane::OnViewEnds(UTView* ended, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Select) ended->PlayAnimation(UIAnimationEvent::Hold);
  if (event == UIAnimationEvent::Custom1 || event == UIAnimationEvent::Custom2)
    ended->PlayAnimation(UIAnimationEvent::Cease);
  if (event == UIAnimationEvent::Cease) ended->PlayAnimation(UIAnimationEvent::Actuate);
}

void ItemUnitStatesSkelvane::Describe(engine::Type& type) {
  type.Field("unitIcon", &ItemUnitStatesSkelvane::unitIcon);
  type.Field("normalColor", &ItemUnitStatesSkelvane::normalColor);
  type.Field("lockedColor", &ItemUnitStatesSkelvane::lockedColor);
  type.Field("lockIcon", &ItemUnitStatesSkelvane::lockIcon);
  type.Field("lockText", &ItemUnitStatesSkelvane::lockText);
  type.Field("canvas", &ItemUnitStatesSkelvane::canvas);
  type.Field("baseCanvasOrder", &ItemUnitStatesSkelvane::baseCanvasOrder);
}
ENGINE_TYPE(ItemUnitStatesSkelvane)

}  // namespace Morvik

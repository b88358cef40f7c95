/*
 * Shows one skin and lets the player put it on if he owns it. Initialize fills the view from the
 * record it is given, and a click hands that record to the shared collection. The item listens to
 * that collection, so its check mark follows the current skin whichever item was clicked.
 */
#include "projects/minor/plimsk/screens/ItemSkinPlimsk.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/minor/plimsk/data/DataUnitPlimsk.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI {

DataUnitsPlimsk* ItemSkinPlimsk::Units() { return GetDatas<DataUnitsPlimsk>(ReferenceType::Units); }

void ItemSkinPlimsk::Initialize(const Params& parameters) {
  // An empty unit_ means the first call, so the item subscribes once however often it is filled
  // again.
  if (!unit_) Units()->OnChangedCollection.Add(this, &ItemSkinPlimsk::UpdateCheck);
  unit_ = parameters.Get<DataUnitPlimsk>();
  ExtensionMethods::SafeSetText(title, ExtensionMethods::Translate(unit_->Reference()->Name()));
  ExtensionMethods::SafeSetSprite(icon, unit_->Reference()->Icon());
  // Lock, button and condition are set here only. A change of the collection refreshes just the
  // check mark.
  ExtensionMethods::SafeSetGOstate(lock, !unit_->IsOwn());
  UTExtensions::SafeSetInteractable(object->Get<engine::Button>(), unit_->IsOwn());
  // Both numbers go into the translated text, for instance 3 painted boards of 10.
  ExtensionMethods::SafeSetText(
      condition, engine::Text::Format(ExtensionMethods::Translate("plimsk_condition"),
                                      DataUnitsPlimsk::PaintedBoards(), unit_->Reference()->Boards()));
  UpdateCheck();
}

void ItemSkinPlimsk::OnClick() {
  if (unit_ && unit_->IsOwn()) Units()->SetCurrent(unit_);
}

void ItemSkinPlimsk::UpdateCheck() { ExtensionMethods::SafeSetGOstate(check, Units()->Current() == unit_); }

void ItemSkinPlimsk::Describe(engine::Type& type) {
  type.Field("title", &ItemSkinPlimsk::title);
  type.Field("icon", &ItemSkinPlimsk::icon);
  type.Field("check", &ItemSkinPlimsk::check);
  type.Field("lock", &ItemSkinPlimsk::lock);
  type.Field("condition", &ItemSkinPlimsk::condition);
  // Exposed by name, as nothing in this class binds the button to it.
  type.Method("OnClick", &ItemSkinPlimsk::OnClick);
}
ENGINE_TYPE(ItemSkinPlimsk)

}  // namespace Morvik::UI

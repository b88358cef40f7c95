/*
 * Shows how the picked object stands and puts it on when the toggle is switched on. UpdateItem
 * sets the toggle from the record, then UpdateData shows the task or the available state and ends
 * in ChangeSelectionText. The toggle's own changes enter at that same method, and from there
 * SelectSkin hands the record to the collection.
 */
#include "projects/crowd/screens/shop/ItemSkinInformer.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/Toggle.h"
#include "projects/crowd/data/objects/DataObjectCrowd.h"

namespace Morvik::CROWD {

void ItemSkinInformer::Initialize(const Params& parameters) {
  // The collection has to be set first, because UpdateItem can lead to SelectSkin, which does
  // nothing without it.
  dataObjects_ = parameters.Get<DataObjectsCrowd>();
  UpdateItem(parameters.Get<DataObjectCrowd>());
}

void ItemSkinInformer::UpdateItem(DataObjectCrowd* object) {
  // Set before the toggle changes, so that anything the change sets off already works with the new
  // record.
  dataObject_ = object;
  if (!object) return;
  if (selectionToggle) {
    selectionToggle->SetValue(object->IsCurrent());
    // A worn object can't be switched off here; the player takes it off by putting on another.
    selectionToggle->interactable = !object->IsCurrent();
  }
  UpdateData();
}

void ItemSkinInformer::UpdateData() {
  ReferenceObjectCrowd* reference = dataObject_ ? dataObject_->Reference() : nullptr;
  if (!reference) return;
  const bool available = dataObject_->Available(Payer());
  RequirementQuestComplete* task = reference->requirement;
  // Locked needs an unfinished task. An unavailable object with no task, or with its task done,
  // shows neither the task container nor the selected one.
  const bool locked = !available && task && !task->Check(Payer());
  ExtensionMethods::SafeSetGOstate(unawailableContainer, locked);
  ExtensionMethods::SafeSetGOstate(selectedContainer, available);
  ExtensionMethods::SafeSetGOstate(perkInfoGO, available);
  if (locked) {
    ExtensionMethods::SafeSetValue(progressSlider, static_cast<float>(task->Percent(Payer())));
    ExtensionMethods::SafeSetText(progressText, task->Text(Payer(), true));
    ExtensionMethods::SafeSetText(taskCaptionText, task->Description());
  }
  // Silent, as this is a redraw. UpdateItem has just set the toggle to IsCurrent, so a toggle that
  // is on belongs to a worn object and SelectSkin returns early.
  ChangeSelectionText(false);
}

void ItemSkinInformer::ChangeSelectionText(bool withSound) {
  if (!selectionToggle) return;
  const bool selected = selectionToggle->Value();
  ExtensionMethods::SafeSetGOstate(selectCaption, !selected);
  ExtensionMethods::SafeSetGOstate(selectedCaption, selected);
  // Switching off changes the captions only and takes nothing off.
  if (selected) SelectSkin(withSound);
}

void ItemSkinInformer::SelectSkin(bool withSound) {
  // The IsCurrent check keeps redraws of a worn object from playing the sound and setting it
  // again.
  if (!dataObject_ || !dataObjects_ || dataObject_->IsCurrent()) return;
  if (withSound) PlaySound(soundOnClick);
  dataObjects_->SetCurrent(dataObject_);
}

void ItemSkinInformer::Describe(engine::Type& type) {
  type.Field("selectedContainer", &ItemSkinInformer::selectedContainer);
  type.Field("unawailableContainer", &ItemSkinInformer::unawailableContainer);
  type.Field("progressSlider", &ItemSkinInformer::progressSlider);
  type.Field("progressText", &ItemSkinInformer::progressText);
  type.Field("taskCaptionText", &ItemSkinInformer::taskCaptionText);
  type.Field("selectionToggle", &ItemSkinInformer::selectionToggle);
  type.Field("selectCaption", &ItemSkinInformer::selectCaption);
  type.Field("selectedCaption", &ItemSkinInformer::selectedCaption);
  type.Field("soundOnClick", &ItemSkinInformer::soundOnClick);
  type.Field("perkInfoGO", &ItemSkinInformer::perkInfoGO);
  type.Method("ChangeSelectionText", &ItemSkinInformer::ChangeSelectionText);
}
ENGINE_TYPE(ItemSkinInformer)

}  // namespace Morvik::CROWD

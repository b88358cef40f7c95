/*
 * Two controls that each show and change one stored record: the first writes its own number into a
 * long, the second flips a bool. A press only writes the record. The look is drawn in UpdateState,
 * which runs when the record reports a change and when the component is enabled, so a change made
 * elsewhere shows up in the same way.
 */
#include "projects/traffic/screens/launch/menus/ItemCntrolSwitcher.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemCntrolSwitcher::WhenCreated() {
  UTExtensions::SafeSetPress(buttonSelect, this, &ItemCntrolSwitcher::OnSelectCurrent);
  ExtensionMethods::SafeSubscribe(longControlVersion, this, &ItemCntrolSwitcher::UpdateState);
}

void ItemCntrolSwitcher::WhenDestroyed() {
  ExtensionMethods::SafeUnsubscribe(longControlVersion, this, &ItemCntrolSwitcher::UpdateState);
}

void ItemCntrolSwitcher::OnSelectCurrent() {
  // The button does not light itself up. Every button subscribed to this record redraws from it,
  // which is how the one chosen before loses its highlight.
  if (auto* chosen = longControlVersion.GetData<DataLong>()) chosen->Set(curentVersion);
}

void ItemCntrolSwitcher::UpdateState() {
  const auto* chosen = longControlVersion.GetData<DataLong>();
  // Without a record the authored look stays as it is.
  if (!chosen) return;
  // With 2 in the record, the button whose curentVersion is 2 takes the On look and one with 1
  // takes the Off look.
  const bool isOn = chosen->Value() == curentVersion;
  ExtensionMethods::SafeSetSprite(imageBG, isOn ? spriteOn : spriteOff);
  ExtensionMethods::SafeSetColor(imageIcon, isOn ? colorOn : colorOff);
  ExtensionMethods::SafeSetColor(textLabel, isOn ? colorOn : colorOff);
}

void ItemCntrolSwitcher::Describe(engine::Type& type) {
  type.Field("longControlVersion", &ItemCntrolSwitcher::longControlVersion);
  type.Field("curentVersion", &ItemCntrolSwitcher::curentVersion);
  type.Field("imageIcon", &ItemCntrolSwitcher::imageIcon);
  type.Field("textLabel", &ItemCntrolSwitcher::textLabel);
  type.Field("colorOn", &ItemCntrolSwitcher::colorOn);
  type.Field("colorOff", &ItemCntrolSwitcher::colorOff);
  type.Field("imageBG", &ItemCntrolSwitcher::imageBG);
  type.Field("spriteOn", &ItemCntrolSwitcher::spriteOn);
  type.Field("spriteOff", &ItemCntrolSwitcher::spriteOff);
  type.Field("buttonSelect", &ItemCntrolSwitcher::buttonSelect);
}
ENGINE_TYPE(ItemCntrolSwitcher)

DataBool* ItemBoolCwitcher::Data() { return boolData.GetData<DataBool>(); }

void ItemBoolCwitcher::WhenCreated() {
  UTExtensions::SafeSetPress(buttonSwitch, this, &ItemBoolCwitcher::OnSwitch);
  ExtensionMethods::SafeSubscribe(boolData, this, &ItemBoolCwitcher::UpdateState);
  // The label holds text that is already translated, so a change of language has to reach this
  // object too. The subscription to the record does not cover that.
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void ItemBoolCwitcher::Reaction(Message message, const Params&) {
  if (message == Message::TranslateAll) UpdateState();
}

void ItemBoolCwitcher::WhenDestroyed() {
  ExtensionMethods::SafeUnsubscribe(boolData, this, &ItemBoolCwitcher::UpdateState);
}

void ItemBoolCwitcher::OnSwitch() {
  if (DataBool* data = Data()) data->Set(!data->Value());
}

void ItemBoolCwitcher::UpdateState() {
  const DataBool* data = Data();
  if (!data) return;
  ExtensionMethods::SafeSetSprite(imageState, data->Value() ? spriteOn : spriteOff);
  // The key is picked by the value and translated on each redraw, which is why Reaction only needs
  // to call UpdateState.
  ExtensionMethods::SafeSetText(
      textState, ExtensionMethods::Translate(data->Value() ? stringBoolOnKey : stringBoolOffKey));
}

void ItemBoolCwitcher::Describe(engine::Type& type) {
  type.Field("boolData", &ItemBoolCwitcher::boolData);
  type.Field("imageState", &ItemBoolCwitcher::imageState);
  type.Field("spriteOn", &ItemBoolCwitcher::spriteOn);
  type.Field("spriteOff", &ItemBoolCwitcher::spriteOff);
  type.Field("buttonSwitch", &ItemBoolCwitcher::buttonSwitch);
  type.Field("textState", &ItemBoolCwitcher::textState);
  type.Field("stringBoolOnKey", &ItemBoolCwitcher::stringBoolOnKey);
  type.Field("stringBoolOffKey", &ItemBoolCwitcher::stringBoolOffKey);
}
ENGINE_TYPE(ItemBoolCwitcher)

}  // namespace Morvik

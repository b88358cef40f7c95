/*
 * Shows what a visit to a web page earns and, when the button is pressed, opens the page and pays
 * at once. AfterShow writes the sum into the text. OnOk then pays, sets the stored record, reports
 * to the analytics if there is one, and closes the window. The text and the report both take the
 * figure from Amount, which is 0 without a reward.
 */
#include "screens/rewards/WindowInstagram.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataBool.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/device/Device.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "services/analytics/IAnalytics.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowInstagram::WhenCreated() {
  Window::WhenCreated();
  UTExtensions::SafeSetPress(okButton, this, &WindowInstagram::OnOk);
}

// Asks with the same payer and the same 1 that OnOk gives to Pay, so keep the two calls alike.
double WindowInstagram::Amount() { return reward ? reward->GetAmount(Payer(), 1) : 0; }

void WindowInstagram::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  ExtensionMethods::SafeSetText(
      text, engine::Text::Format(ExtensionMethods::Translate("socialnetwork.reward"), Amount()));
}

void WindowInstagram::OnOk() {
  engine::Client::Current().Of<engine::Device>().OpenAddress(companyInstagramUrl);
  if (reward) reward->Pay(Payer(), {}, 1);
  PlaySound(soundOnButtonClick);
  // The record is only set here, not read, so a press pays even when it is already true.
  if (auto* opened = GetData<DataBool>(ReferenceType::Bools, instagramOpenId)) opened->Set(true);
  if (IAnalytics* analytics = OptionalServices::Analytics()) {
    auto* data = New<engine::Dictionary>();
    data->Set("reward", Amount());
    analytics->SendEvent("instagram_opened", data);
  }
  Close();
}

void WindowInstagram::Describe(engine::Type& type) {
  type.Field("okButton", &WindowInstagram::okButton);
  type.Field("text", &WindowInstagram::text);
  type.Field("reward", &WindowInstagram::reward);
  type.Field("soundOnButtonClick", &WindowInstagram::soundOnButtonClick);
  type.Field("instagramOpenId", &WindowInstagram::instagramOpenId);
  type.Field("companyInstagramUrl", &WindowInstagram::companyInstagramUrl);
}
ENGINE_TYPE(WindowInstagram)

}  // namespace Morvik

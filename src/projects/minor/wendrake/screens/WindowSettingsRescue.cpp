/*
 * Writes the player's id and the version, shows the place for rating while its record is false,
 * and keeps the page to which closing leads. Each AfterShow settles that page first and then
 * refreshes the rest through ApdateData, where a missing record or service skips only its own
 * part.
 */
#include "projects/minor/wendrake/screens/WindowSettingsRescue.h"

#include "core/debug/IDevelopmentInfo.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/values/DataBool.h"
#include "data/values/DataString.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "online/players/PlayerNames.h"

namespace Morvik::UI::RESQUE {

void WindowSettingsRescue::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // The second parameter names the opener, which is only remembered here. On a return without one,
  // the remembered page is put into pageOnClose, so closing still leads to where the player came
  // from.
  if (const Page opener = parameters.Get<Page>(1); opener != Page::None) {
    savedPage_ = opener;
  } else if (savedPage_ != Page::None) {
    pageOnClose = savedPage_;  // however often a window of their own leads back here
  }
  ApdateData();
}

void WindowSettingsRescue::ApdateData() {
  // Adds the colon itself, so the translations of both captions need none.
  const auto line = [](const char* key, const std::string& value) {
    return ExtensionMethods::Translate(key) + ": " + value;
  };
  if (auto* id = GetData<DataString>(ReferenceType::Strings, dataUserIdRefId))
    ExtensionMethods::SafeSetText(userIdText, line("c_id", PlayerNames::Shown(id->Value())));
  if (auto* info = OptionalServices::DevelopmentInfo())
    ExtensionMethods::SafeSetText(appVersionText, line("c_version", info->Version()));
  if (!rateUsButtonPlace) return;  // such a game needn't have the record
  if (auto* isRated = GetData<DataBool>(ReferenceType::Bools, rateUsIdDataId))
    ExtensionMethods::SafeSetGOstate(rateUsButtonPlace, !isRated->Value());
}

void WindowSettingsRescue::Describe(engine::Type& type) {
  type.Field("userIdText", &WindowSettingsRescue::userIdText);
  type.Field("appVersionText", &WindowSettingsRescue::appVersionText);
  type.Field("rateUsButtonPlace", &WindowSettingsRescue::rateUsButtonPlace);
  type.Field("dataUserIdRefId", &WindowSettingsRescue::dataUserIdRefId);
  type.Field("rateUsIdDataId", &WindowSettingsRescue::rateUsIdDataId);
}
ENGINE_TYPE(WindowSettingsRescue)

}  // namespace Morvik::UI::RESQUE

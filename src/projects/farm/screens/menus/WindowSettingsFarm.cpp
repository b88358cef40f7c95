/*
 * Ties three buttons to their pages and shows the rate button only while the stored bool is false.
 * Each showing reads that bool again.
 */
#include "projects/farm/screens/menus/WindowSettingsFarm.h"

#include "data/values/DataBool.h"
#include "engine/objects/Type.h"
#include "engine/ui/widgets/Button.h"
#include "projects/farm/board/FarmPages.h"

namespace Morvik {

void WindowSettingsFarm::WhenStarted() {
  Window::WhenStarted();
  FarmPages::Open(btnClose, Page::Base);
  FarmPages::Open(btnStat, Page::Stat, Page::Settings);
  FarmPages::Open(btnLanguage, Page::Language, Page::Settings);
}

void WindowSettingsFarm::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  // Hides the button at once in a window that is already open, since AfterShow looks at the bool
  // only at the next showing.
  if (message == Message::Rate) btnRate->object->SetActive(false);
}

void WindowSettingsFarm::AfterShow(const Params& parameters) {
  // The bool has to exist in the data, as its value is read without a check.
  btnRate->object->SetActive(!GetData<DataBool>(ReferenceType::Bools, "bools.rateUs")->Value());
  Window::AfterShow(parameters);
}

void WindowSettingsFarm::Describe(engine::Type& type) {
  type.Field("btnClose", &WindowSettingsFarm::btnClose);
  type.Field("btnLanguage", &WindowSettingsFarm::btnLanguage);
  type.Field("btnStat", &WindowSettingsFarm::btnStat);
  type.Field("btnRate", &WindowSettingsFarm::btnRate);
}
ENGINE_TYPE(WindowSettingsFarm)

}  // namespace Morvik

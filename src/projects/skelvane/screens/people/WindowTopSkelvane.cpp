/*
 * Sets up the leaderboard tabs and decides at each showing whether to remind the player about his
 * name. The tabs and the edit button are connected in WhenStarted, while the reminder is worked
 * out in AfterShow, so a name changed in the meantime counts from the next showing. The button
 * requests the page held in toEditNamePage.
 */
#include "projects/skelvane/screens/people/WindowTopSkelvane.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/values/DataString.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "ui/pages/IUI.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/TabNavigator.h"

namespace Morvik {

void WindowTopSkelvane::WhenStarted() {
  WindowSkelvane::WhenStarted();
  if (tabNavigator) tabNavigator->Init(UI());
  UTExtensions::SafeSetPress(buttonToEditNickName, this, &WindowTopSkelvane::OnEditNickName);
}

void WindowTopSkelvane::AfterShow(const Params& parameters) {
  WindowSkelvane::AfterShow(parameters);
  auto* name = nickNameData.GetData<DataString>();
  // If the name data can't be found the reminder is hidden; it takes a name that reports itself as
  // default to show it.
  ExtensionMethods::SafeSetGOstate(defaultNickWarningPlace, name && name->IsDefault());
}

void WindowTopSkelvane::OnEditNickName() {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {toEditNamePage, FirstPage()});
}

void WindowTopSkelvane::Describe(engine::Type& type) {
  type.Field("tabNavigator", &WindowTopSkelvane::tabNavigator);
  type.Field("nickNameData", &WindowTopSkelvane::nickNameData);
  type.Field("defaultNickWarningPlace", &WindowTopSkelvane::defaultNickWarningPlace);
  type.Field("buttonToEditNickName", &WindowTopSkelvane::buttonToEditNickName);
  type.Field("toEditNamePage", &WindowTopSkelvane::toEditNamePage);
}
ENGINE_TYPE(WindowTopSkelvane)

}  // namespace Morvik

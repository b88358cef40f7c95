/*
 * Opens on an Alert action with the string its parameters carry, written to the label before the
 * panel is shown, and closes by its own button.
 */
#include "online/friends/panels/PanelFriendAlerts.h"

#include <string>

#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void PanelFriendAlerts::WhenCreated() {
  UTExtensions::SafeSetPress(buttonClose, this, [this] { Hide(); });
  FriendsPanelBase::WhenCreated();
}

void PanelFriendAlerts::OnAction(FriendsActionType action, const Params& parameters) {
  // Without a label there is nowhere to put the text, so the panel stays as it was.
  if (action != FriendsActionType::Alert || !textFriendAlert) return;
  textFriendAlert->SetText(parameters.Get<std::string>());
  Show(true);
}

void PanelFriendAlerts::Describe(engine::Type& type) {
  type.Field("textFriendAlert", &PanelFriendAlerts::textFriendAlert);
  type.Field("buttonClose", &PanelFriendAlerts::buttonClose);
}
ENGINE_TYPE(PanelFriendAlerts)

}  // namespace Morvik

/*
 * Draws the name that the getter refers to into the text, once at the start and again whenever the
 * subscription reports a change.
 */
#include "projects/crowd/screens/menu/PlayerNameDrawer.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/values/DataString.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "online/players/PlayerNames.h"

namespace Morvik {

void PlayerNameDrawer::WhenStarted() {
  ExtensionMethods::SafeSubscribe(getter, this, &PlayerNameDrawer::Redraw);
  Redraw();
}

void PlayerNameDrawer::Redraw() {
  // Without the data the text stays as it is.
  if (auto* name = getter.GetData<DataString>()) PlayerNames::Show(text, name->Value());
}

void PlayerNameDrawer::Describe(engine::Type& type) {
  type.Field("getter", &PlayerNameDrawer::getter);
  type.Field("text", &PlayerNameDrawer::text);
}
ENGINE_TYPE(PlayerNameDrawer)

}  // namespace Morvik

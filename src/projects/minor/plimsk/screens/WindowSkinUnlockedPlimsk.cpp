/*
 * Presents a new skin through an ordinary skin item and returns to another page on closing. The
 * skin and the page both come with the parameters of the showing.
 */
#include "projects/minor/plimsk/screens/WindowSkinUnlockedPlimsk.h"

#include "engine/objects/Type.h"
#include "engine/ui/widgets/Button.h"
#include "projects/minor/plimsk/data/DataUnitPlimsk.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI {

void WindowSkinUnlockedPlimsk::Init() {
  Window::Init();
  if (IsPlaying()) UTExtensions::SafeSetPress(btnClose, this, &WindowSkinUnlockedPlimsk::ToBack);
}

void WindowSkinUnlockedPlimsk::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  if (!IsPlaying()) return;
  // Kept in a member because the click comes long after these parameters. It is set even when
  // there is no skin to show.
  backTo_ = parameters.Get<Page>(1);
  auto* skin = parameters.Get<DataUnitPlimsk>();
  if (item && skin) item->Initialize({skin});
}

void WindowSkinUnlockedPlimsk::ToBack() {
  // A request that names no page leads to the base page.
  const Page page = backTo_ == Page::None ? Page::Base : backTo_;
  BehaviourBase::UI()->Reaction(Message::RequestPage, {page});
}

void WindowSkinUnlockedPlimsk::Describe(engine::Type& type) {
  type.Field("btnClose", &WindowSkinUnlockedPlimsk::btnClose);
  type.Field("item", &WindowSkinUnlockedPlimsk::item);
}
ENGINE_TYPE(WindowSkinUnlockedPlimsk)

}  // namespace Morvik::UI

/*
 * Closes to the base page or leads to the rating page, both by page requests. Each showing checks
 * whether the game has been rated, and if so takes the rating button away and shrinks the frame to
 * fit.
 */
#include "projects/minor/plimsk/screens/WindowSettingsPlimsk.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/values/DataBool.h"
#include "engine/objects/Type.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI {

void WindowSettingsPlimsk::Init() {
  Window::Init();
  // The buttons are bound in play only.
  if (!IsPlaying()) return;
  UTExtensions::SafeSetPress(btnClose, this, &WindowSettingsPlimsk::ToBase);
  UTExtensions::SafeSetPress(btnRateUs, this, &WindowSettingsPlimsk::ToRateUs);
}

void WindowSettingsPlimsk::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  auto* rated = GetData<DataBool>(ReferenceType::Bools, "bools.rateUs");
  // A missing record counts as not rated, so the button stays.
  if (!rated || !rated->Value()) return;
  constexpr float heightWithoutRating = 900;
  // Only the height changes: a frame of 700 by 1100 becomes 700 by 900. Setting it outright, not
  // subtracting, gives the same size at every showing.
  bgrRect->SetSizeDelta({bgrRect->SizeDelta().x, heightWithoutRating});
  ExtensionMethods::SafeSetGOstate(btnRateUs, false);
}

void WindowSettingsPlimsk::ToBase() { BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::Base}); }

void WindowSettingsPlimsk::ToRateUs() { BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::RateUs}); }

void WindowSettingsPlimsk::Describe(engine::Type& type) {
  type.Field("bgrRect", &WindowSettingsPlimsk::bgrRect);
  type.Field("btnClose", &WindowSettingsPlimsk::btnClose);
  type.Field("btnRateUs", &WindowSettingsPlimsk::btnRateUs);
}
ENGINE_TYPE(WindowSettingsPlimsk)

}  // namespace Morvik::UI

/*
 * Asks for consent, or just welcomes the player when there is no policy address, and reports the
 * agreement once the page has closed. OnAgree marks the closing with isAgreeing_ and hides the
 * page; AnimationClose finds the mark and calls ProcessAgreement. A page without an animator skips
 * this and reports at once. WindowLoadingScreen reacts to PrivatePolicyAgreed by setting its
 * consent record.
 */
#include "screens/start/WindowPrivatePolicy.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceType.h"
#include "engine/animation/Animator.h"
#include "engine/device/Device.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowPrivatePolicy::WhenCreated() {
  Window::WhenCreated();
  UTExtensions::SafeSetComplete(buttonAgree, this, &WindowPrivatePolicy::OnAgree);
  ExtensionMethods::SafeSetGOstate(buttonUrl, !url.empty());
  // The address decides between two sets of parts: consentParts show with one, welcomeParts
  // without.
  for (engine::SceneObject* part : consentParts) ExtensionMethods::SafeSetGOstate(part, !url.empty());
  for (engine::SceneObject* part : welcomeParts) ExtensionMethods::SafeSetGOstate(part, url.empty());
  UTExtensions::SafeSetComplete(buttonUrl, this,
                                [this] { engine::Client::Current().Of<engine::Device>().OpenAddress(url); });
}

void WindowPrivatePolicy::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  nextPage_ = parameters.Get<Page>(1);
  // Drops a mark left from an earlier showing, which would turn the next plain closing into an
  // agreement.
  isAgreeing_ = false;
  transform->SetSiblingIndex(INT32_MAX);  // on top
}

void WindowPrivatePolicy::OnAgree() {
  if (!onScreen) return;
  if (!animator) return ProcessAgreement();
  // Set before Show, so that a closing that ends inside that call counts as well.
  isAgreeing_ = true;
  Show(false);
  // A page that has started open hides without the animator the first time.
  if (!object->IsActive()) AnimationClose();
}

void WindowPrivatePolicy::AnimationClose() {
  Window::AnimationClose();
  // Takes the mark away while reading it, so one click is processed once even if the closing is
  // reported twice; a closing without a click reports nothing.
  if (std::exchange(isAgreeing_, false)) ProcessAgreement();
}

void WindowPrivatePolicy::ProcessAgreement() {
  // In this mode neither the agreement nor the next page is sent.
  if (onlyClose) return Close();
  ExtensionsBase::Reaction(StaticType::UI, Message::PrivatePolicyAgreed);
  // Follows the agreement, so those who hear that message have reacted before this page is
  // requested.
  if (nextPage_ != Page::None) ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {nextPage_});
}

void WindowPrivatePolicy::Describe(engine::Type& type) {
  type.Field("buttonAgree", &WindowPrivatePolicy::buttonAgree);
  type.Field("buttonUrl", &WindowPrivatePolicy::buttonUrl);
  type.Field("url", &WindowPrivatePolicy::url);
  type.Field("consentParts", &WindowPrivatePolicy::consentParts);
  type.Field("welcomeParts", &WindowPrivatePolicy::welcomeParts);
  type.Field("onlyClose", &WindowPrivatePolicy::onlyClose);
  type.Field("dataPrivacyBool", &WindowPrivatePolicy::dataPrivacyBool);
  type.Field("view", &WindowPrivatePolicy::view);
}
ENGINE_TYPE(WindowPrivatePolicy)

}  // namespace Morvik

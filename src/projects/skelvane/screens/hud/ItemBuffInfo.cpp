/*
 * Shows one buff as a HUD icon with a fill for its remaining time, and follows the buff through
 * its events. Initialize hands the buff to UpdateItem, which drops the old subscriptions, draws
 * the new buff and subscribes to it. From then on the buff drives the item: its updates move the
 * fill, and its deactivation or destruction removes the item. These steps share buffInfo_, which
 * must still hold the old buff when Unsubscribe runs.
 */
#include "projects/skelvane/screens/hud/ItemBuffInfo.h"

#include <utility>

#include "combat/impacts/IBuffInfo.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/IDestroyObject.h"
#include "core/messages/IUpdateObject.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/maths/Color.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/IColorScheme.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemBuffInfo::WhenCreated() {
  ItemWithDescriptor::WhenCreated();
  UTExtensions::SafeSetPress(button, this, [this] { ShowDescriptor(); });
  UTExtensions::SafeSetComplete(view, this, [this](UTView*, UIAnimationEvent event) {
    // The item is hidden only once the Disable animation has finished, so that it stays visible
    // while that plays.
    if (event == UIAnimationEvent::Disable) object->SetActive(false);
  });
}

void ItemBuffInfo::WhenDestroyed() {
  Unsubscribe();
  ExtensionsBase::Reaction(StaticType::UI, Message::BuffEnded);
}

void ItemBuffInfo::Initialize(const Params& parameters) { UpdateItem(parameters.Get<IBuffInfo>()); }

void ItemBuffInfo::SetDescription(const std::string&) {
  throw engine::NotImplemented("ItemBuffInfo::SetDescription");
}

void ItemBuffInfo::UpdateItem(IBuffInfo* buff) {
  Unsubscribe();
  buffInfo_ = buff;
  object->SetActive(buff != nullptr);
  if (!buff) return;
  Redraw();
  buff->OnActivate().Add(this, &ItemBuffInfo::OnActivate);
  // Updates and destruction are optional interfaces of a buff; one without IUpdateObject keeps the
  // full bar that Redraw has set.
  if (auto* timed = As<IUpdateObject>(buff)) timed->OnUpdate().Add(this, &ItemBuffInfo::ShowTimeLeft);
  if (auto* mortal = As<IDestroyObject>(buff))
    mortal->OnDestroyObject().Add(this, &ItemBuffInfo::DestroySelf);
}

void ItemBuffInfo::Unsubscribe() {
  if (!buffInfo_) return;
  buffInfo_->OnActivate().RemoveAll(this);
  if (auto* timed = As<IUpdateObject>(buffInfo_.Get())) timed->OnUpdate().RemoveAll(this);
  if (auto* mortal = As<IDestroyObject>(buffInfo_.Get())) mortal->OnDestroyObject().RemoveAll(this);
}

void ItemBuffInfo::Redraw() {
  ExtensionMethods::SafeSetSprite(icon, buffInfo_->Icon());
  ExtensionMethods::SafeSetSprite(imageBG, buffInfo_->IconBG());
  const std::string name = ExtensionMethods::Translate(buffInfo_->Caption());
  ExtensionMethods::SafeSetText(captionText, name);
  ExtensionMethods::SafeSetText(descriptorText, name);
  // A caption key such as "buffs.haste.name" gives the explanation key "buffs.haste.info".
  ExtensionMethods::SafeSetText(explanationText, ExtensionMethods::Translate(engine::Text::Replace(
                                                     buffInfo_->Caption(), ".name", ".info")));
  // The untranslated key serves as the id, so it does not change with the language.
  SetDescriptorId(buffInfo_->Caption());
  ShowTimeLeft(1);
}

void ItemBuffInfo::ShowTimeLeft(float fraction) {
  ExtensionMethods::SafeSetFill(fillBG, fraction);
  object->SetActive(true);
}

void ItemBuffInfo::OnActivate(bool state, bool negative) {
  // A repeated state stops here, so the steps below run only when the state changes.
  if (std::exchange(active_, state) == state) return;
  ExtensionMethods::SafeSetColor(icon, negative ? ColorScheme()->Negative() : engine::Color::White());
  if (!state) return DestroySelf();
  object->SetActive(true);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Enable);
}

void ItemBuffInfo::Describe(engine::Type& type) {
  type.Field("icon", &ItemBuffInfo::icon);
  type.Field("imageBG", &ItemBuffInfo::imageBG);
  type.Field("fillBG", &ItemBuffInfo::fillBG);
  type.Field("captionText", &ItemBuffInfo::captionText);
  type.Field("button", &ItemBuffInfo::button);
  type.Field("view", &ItemBuffInfo::view);
}
ENGINE_TYPE(ItemBuffInfo)

}  // namespace Morvik

/*
 * Shows the amount and icon of one resource and turns clicks into requests for its page.
 * Initialize binds the item to a DataResource, whose changes then reach OnChanged; a change of
 * language redraws the number the same way. OnClickButton reads the page from the resource and
 * sends it along with the way back.
 */
#include "screens/wallet/ItemResource.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "economy/resources/DataResource.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

// Used when the item is given no digit count, or one of zero or less.
constexpr int32_t defaultDigits = 6;
// At this step of the tutorial a click on a counter does nothing, whatever its page.
constexpr int64_t tutorialStepWithoutShop = 31;

}  // namespace

void ItemResource::Initialize(const Params& parameters) {
  auto* resource = parameters.Get<DataResource>();
  // Without a resource the item keeps the one it had, with its subscription.
  if (!resource) return;
  // Must come before resource_ is replaced; afterwards the old resource could no longer be
  // reached, and its changes would still redraw this item.
  if (resource_) resource_->OnChangedItem.Remove(this, &ItemResource::OnChanged);
  resource_ = resource;
  object->name = "ItemResource [" + resource->ReferenceId() + "]";
  // Any id that contains "gem" counts, not only an exact match. The message hands out the text and
  // image of this counter together with its resource.
  if (engine::Text::Contains(resource->ReferenceId(), "gem"))
    ExtensionsBase::Reaction(StaticType::UI, Message::RegisterResourceElements,
                             {resource, value.Get(), image.Get()});
  resource->OnChangedItem.Add(this, &ItemResource::OnChanged);
  // Read before OnChanged, which formats the number with it.
  formatDigitsCount_ = parameters.Get<int32_t>(1);
  OnChanged();
  ExtensionMethods::SafeSetSprite(image, resource->Reference()->Icon());
  ExtensionMethods::SafeSetGOstate(button, resource->Reference()->pageOnClick != Page::None);
  transform->SetSiblingIndex(parameters.Get<int32_t>());
}

void ItemResource::WhenCreated() {
  ItemSkelvane::WhenCreated();
  ExtensionsBase::AddSubscriber(StaticType::Localization, this);
}

// Each language writes large numbers in its own way.
void ItemResource::Reaction(Message message, const Params&) {
  if (message == Message::TranslateAll && resource_) OnChanged();
}

void ItemResource::WhenStarted() {
  // Both buttons do the same. The first is hidden for a resource without a page, but the main one
  // isn't, so OnClickButton checks for Page::None itself.
  UTExtensions::SafeSetComplete(button, this, &ItemResource::OnClickButton);
  UTExtensions::SafeSetComplete(buttonMain, this, &ItemResource::OnClickButton);
}

void ItemResource::OnChanged() {
  const int32_t digits = formatDigitsCount_ > 0 ? formatDigitsCount_ : defaultDigits;
  ExtensionMethods::SafeSetText(value, ExtensionMethods::ToFormatNumber(resource_->Value(), digits));
  // An image that still has no sprite gets another try at each change; one that has a sprite is
  // left alone.
  if (image && !image->Sprite()) ExtensionMethods::SafeSetSprite(image, resource_->Reference()->Icon());
}

void ItemResource::OnClickButton() {
  const Page page = resource_ ? resource_->Reference()->pageOnClick : Page::None;
  const Morvik::DataTutorial* tutorial = DataTutorial();
  if (page == Page::None || (tutorial && tutorial->Step() == tutorialStepWithoutShop)) return;
  // On its own page it must not become its own way back.
  const Page back = UI()->CurrentPage() == page ? Page::None : UI()->CurrentPage();
  // The resource and its id go along, so the page can tell which counter it was opened from.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {page, back, resource_.Get(), resource_->ReferenceId()});
  PlaySound(soundButtonClick);
}

void ItemResource::Describe(engine::Type& type) {
  type.Field("image", &ItemResource::image);
  type.Field("value", &ItemResource::value);
  type.Field("button", &ItemResource::button);
  type.Field("buttonMain", &ItemResource::buttonMain);
  type.Field("soundButtonClick", &ItemResource::soundButtonClick);
}
ENGINE_TYPE(ItemResource)

}  // namespace Morvik

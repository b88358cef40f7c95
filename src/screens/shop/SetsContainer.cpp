#include "screens/shop/SetsContainer.h"

#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "screens/shop/ICloakSet.h"
#include "ui/pages/IUI.h"

namespace Morvik {

void SetsContainer::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  if (IStatic* ui = OptionalServices::UI()) AddSubscriber(ui);
}

void SetsContainer::Describe(engine::Type& type) { type.Field("sets", &SetsContainer::sets); }
ENGINE_TYPE(SetsContainer)

}  // namespace Morvik

#include "screens/start/WindowAccountInfo.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataString.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void WindowAccountInfo::WhenCreated() {
  Window::WhenCreated();
  dataLogin_ = GetData<DataString>(ReferenceType::Strings, dataLoginId);
  dataCredits_ = GetData<DataResource>(ReferenceType::Resources, "resources.credits");
  if (!dataCredits_) return;
  dataCredits_->OnChangedItem.Add(this, &WindowAccountInfo::UpdateInfo);
  UpdateInfo();
}

void WindowAccountInfo::UpdateInfo() {
  ExtensionMethods::SafeSetText(login, dataLogin_ ? dataLogin_->Value() : "UNKNOWN");
  if (IRank* current = OptionalServices::RankSystem() ? RankSystem()->Current() : nullptr) {
    if (current->Expa()) ExtensionMethods::SafeSetFill(expa, current->Expa()->Percent());
    ExtensionMethods::SafeSetText(level, current->Name());
    ExtensionMethods::SafeSetSprite(rank, current->IconSprite());
  }
  ExtensionMethods::SafeSetText(credits, ExtensionMethods::ToFormatNumberSimple(dataCredits_->Value()));
}

void WindowAccountInfo::Describe(engine::Type& type) {
  type.Field("login", &WindowAccountInfo::login);
  type.Field("level", &WindowAccountInfo::level);
  type.Field("credits", &WindowAccountInfo::credits);
  type.Field("expa", &WindowAccountInfo::expa);
  type.Field("rank", &WindowAccountInfo::rank);
  type.Field("dataLoginId", &WindowAccountInfo::dataLoginId);
}
ENGINE_TYPE(WindowAccountInfo)

}  // namespace Morvik

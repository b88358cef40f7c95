#include "online/backend/data/WindowServerData.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Dictionary.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void WindowServerData::WhenCreated() {
  Window::WhenCreated();
  serverView->Attach();
  localView->Attach();
  serverView->OnClick().Add(this, &WindowServerData::OnServerClick);
  localView->OnClick().Add(this, &WindowServerData::OnLocalClick);
}

void WindowServerData::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  serverView->Set(parameters.Get<Dictionary>(0));
  localView->Set(parameters.Get<Dictionary>(1));
  const bool byMoney = parameters.Get<Dictionary>(0) && parameters.Get<Dictionary>(0)->Contains("money");
  const std::string measure =
      ExtensionMethods::Translate(byMoney ? "serverdata_money" : "serverdata_battles");
  for (engine::TextGraphic* label : measures) ExtensionMethods::SafeSetText(label, measure);
}

void WindowServerData::Choose(Message choice) {
  ExtensionsBase::Reaction(StaticType::UI, choice);
  if (onScreen) Close();  // unless the choice has led to another page already
}

void WindowServerData::Describe(engine::Type& type) {
  type.Field("serverView", &WindowServerData::serverView);
  type.Field("localView", &WindowServerData::localView);
  type.Field("measures", &WindowServerData::measures);
}
ENGINE_TYPE(WindowServerData)

}  // namespace Morvik

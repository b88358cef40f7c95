/*
 * Makes models on request by message, or fills a showcase once at the start. Reaction passes a
 * message through Check, SetModel looks up the entity, and the InstantiateModel overloads load the
 * template and copy it below root. Subclasses can replace any of these steps. The senders are
 * remembered, so the subscriptions can be renewed when the object is switched on and ended when it
 * is destroyed.
 */
#include "units/models/ModelSwitcher.h"

#include <algorithm>

#include "combat/weapons/IWeaponEntity.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/BehaviourBase.h"
#include "economy/offers/WeaponSlot.h"
#include "engine/content/Resources.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "units/models/IIKController.h"
#include "units/models/Model.h"

namespace Morvik {

void ModelSwitcher::WhenStarted() {
  IUI* ui = BehaviourBase::UI();
  if (message == Message::HeroChase) InstantiateModels();
  // Before it hides: nothing is found below a hidden object.
  ExtensionMethods::AddSubscriberFromChildren<IIKController>(this, this);
  SetSender(ui);
  // Without a UI the showcase hides too. It stays subscribed while hidden, because the message for
  // the base page has to switch it on again.
  if (message == Message::HeroChase && (!ui || ui->CurrentPage() != Page::Base)) object->SetActive(false);
}

void ModelSwitcher::WhenEnabled() {
  for (ISender* sender : senders_) {
    if (sender) sender->AddSubscriber(this);
  }
}

void ModelSwitcher::WhenDestroyed() {
  for (ISender* sender : senders_) {
    if (sender) sender->RemoveSubscriber(this);
  }
}

void ModelSwitcher::SetSender(ISender* sender) {
  if (!sender) return;
  // Keeps one entry for each sender, though a repeated call still subscribes again.
  if (std::ranges::none_of(senders_, [&](ISender* known) { return known == sender; }))
    senders_.emplace_back(sender);
  sender->AddSubscriber(this);
}

void ModelSwitcher::Reaction(Morvik::Message message, const Params& parameters) {
  if ((message == Message::SetPage || message == Message::SignIn) && parameters.Get<Page>() == Page::Base)
    object->SetActive(true);
  // Subscribers are told even when no model could be made; the payload then carries null.
  if (Check(message, parameters)) Event(Message::ModelInstantiated, {SetModel(parameters)});
}

bool ModelSwitcher::Check(Morvik::Message message, const Params&) { return message == this->message; }

Model* ModelSwitcher::SetModel(const Params& parameters) {
  // An unset root becomes its own transform at the first request and stays so.
  if (!root) root = transform;
  auto* entity = parameters.Get<IWeaponEntity>();
  return entity ? InstantiateModel(entity) : nullptr;
}

Model* ModelSwitcher::InstantiateModel(IWeaponEntity* entity) {
  const std::string path =
      engine::Text::Format("{0}/{1}/{2}", Folder(), engine::ToText(entity->Slot()), entity->PrefabBase());
  if (Model* model = engine::Resources::Load<Model>(path)) return InstantiateModel(model);
  engine::Log::Error(engine::Text::Format("Model '{0}' is not found!", path), this);
  return nullptr;
}

Model* ModelSwitcher::InstantiateModel(Model* model) { return engine::Instantiate(model, root.Get()); }

void ModelSwitcher::InstantiateModels() {
  // The optional tells "not loaded yet" from "loaded, but the folder was empty", so an empty
  // folder is not read again.
  if (models_) return;
  const std::vector<Model*> originals = engine::Resources::LoadAll<Model>(Folder());
  engine::Log::Info(object->name + " models is null, load from " + std::to_string(originals.size()), this);
  models_.emplace();
  for (Model* original : originals) models_->emplace_back(InstantiateModel(original));
}

std::string ModelSwitcher::Folder() const {
  // "Models/Units/" has its last other character at index 11, so 12 characters remain:
  // "Models/Units". For a path of slashes alone, or an empty one, the search gives npos, adding 1
  // wraps to 0, and the result is empty.
  return modelsPath.substr(0, modelsPath.find_last_not_of('/') + 1);
}

void ModelSwitcher::Describe(engine::Type& type) {
  type.Field("modelsPath", &ModelSwitcher::modelsPath);
  type.Field("message", &ModelSwitcher::message);
  type.Field("root", &ModelSwitcher::root);
}
ENGINE_TYPE(ModelSwitcher)

}  // namespace Morvik

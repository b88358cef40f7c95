#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

class IWeaponEntity;
class Model;

// On its message, makes the model of the entity in the payload and tells its subscribers: ModelInstantiated.
// One whose message is HeroChase is a showcase of all models in its folder, for the hub.
class ModelSwitcher : public engine::Component, public SenderAndSubscriber {
 public:
  std::string modelsPath = "Models/Units/";
  Morvik::Message message = Morvik::Message::None;
  Ref<engine::Transform> root;  // new models stand below it

  const std::string& Path() const { return modelsPath; }
  void SetPath(const std::string& path) { modelsPath = path; }
  Morvik::Message Message() const { return message; }
  void SetMessage(Morvik::Message value) { message = value; }
  engine::Transform* Root() const { return root; }
  void SetRoot(engine::Transform* value) { root = value; }

  // Subscribes to it, and does so again whenever it is switched on.
  void SetSender(ISender* sender);

  std::string Description() override { return "[ModelSwitcher] " + object->name; }
  void Reaction(Morvik::Message message, const Params& parameters) override;
  // Whether it is the message that asks for a model.
  virtual bool Check(Morvik::Message message, const Params& parameters);
  // These answer the new model, or none.
  virtual Model* SetModel(const Params& parameters);
  virtual Model* InstantiateModel(IWeaponEntity* entity);
  virtual Model* InstantiateModel(Model* model);
  // The showcase, once.
  virtual void InstantiateModels();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDestroyed() override;

 private:
  // Without a slash at its end.
  std::string Folder() const;

  std::optional<std::vector<Ref<Model>>> models_;
  std::vector<Link<ISender>> senders_;
};

}  // namespace Morvik

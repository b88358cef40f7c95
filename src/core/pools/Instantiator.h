#pragma once

#include <string>
#include <typeinfo>
#include <vector>

#include "core/messages/Sender.h"
#include "core/services/BehaviourBase.h"
#include "engine/objects/Enum.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

// Puts a copy of every template of a resource folder into the scene, in the order of their names.
class Instantiator : public BehaviourBase, public Sender {
 public:
  ENGINE_MEMBER_ENUM(Method, int32_t, OnRequest = 0, AtCreation = 1, AtStart = 2)

  std::string path = "UI/Battle";
  bool setParent = true;  // below this object, else at the top level
  bool check = false;     // skips a template when an active object has its name
  Method method = Method::AtStart;
  std::vector<Ref<engine::SceneObject>> Instantiated;  // one for each template; none where it was skipped

  // Adds one to the object; it goes to work at its start.
  static Instantiator* Create(engine::SceneObject* object, const std::string& path);

  virtual void Instantiate();
  // Instantiates, and gives the T of each copy in the places of `Instantiated`.
  template <class T>
  std::vector<Ref<T>> InstantiateAll() {
    Instantiate();
    std::vector<Ref<T>> components;
    for (engine::SceneObject* copy : Instantiated) {
      components.push_back(copy ? copy->Get<T>() : nullptr);
      if (copy && !components.back()) ReportMissing(copy, typeid(T));
    }
    return components;
  }
  // Destroys the copies and this component, and lets go of the assets that nothing else uses.
  virtual void DestroyAll();

  std::string Description() override { return "[Instantiator] " + object->name; }
  void SetDescription(const std::string& description) override { object->name = description; }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;

 private:
  static void ReportMissing(engine::SceneObject* copy, const std::type_info& type);
};

}  // namespace Morvik

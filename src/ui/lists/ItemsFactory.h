#pragma once

#include <string>
#include <typeinfo>

#include "engine/scene/Component.h"
#include "ui/lists/IFactory.h"
#include "ui/lists/IItemsFactory.h"

namespace Morvik {

// Makes the items of lists from their templates. Code reaches it with ExtensionMethods::Create.
class ItemsFactory : public engine::Component, public virtual IItemsFactory, public virtual IFactory {
 public:
  std::string pathToItems = "UI/Items";  // the templates stand below it: "UI/Items/ItemType/ItemResource"

  // The client's factory, or none.
  static ItemsFactory* Instance();

  using IItemsFactory::Create;
  // From the template at any path.
  template <class T = IUIItem>
  T* Create(const std::string& path, engine::Transform* parent, const Params& parameters = {}) {
    return As<T>(Make(typeid(T), path, parent, parameters));
  }
  engine::Object* DoCreate(const std::type_info& itemClass, UIItemType type, engine::Transform* parent,
                           const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  engine::Object* Make(const std::type_info& itemClass, const std::string& path, engine::Transform* parent,
                       const Params& parameters);
};

}  // namespace Morvik

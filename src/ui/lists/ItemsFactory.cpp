/*
 * Builds list items from templates: DoCreate turns a type into a path, and Make loads the
 * template, copies it below the parent and initialises the matching component. The factory
 * registers itself in a slot of the current client, where Instance finds it, so it must be created
 * before items are requested.
 */
#include "ui/lists/ItemsFactory.h"

#include "engine/content/Resources.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

namespace {

struct FactorySlot {
  Link<ItemsFactory> factory;
};

}  // namespace

ItemsFactory* ItemsFactory::Instance() { return engine::Client::Current().Of<FactorySlot>().factory; }

void ItemsFactory::WhenCreated() {
  // A factory created later in the same client takes the slot over.
  engine::Client::Current().Of<FactorySlot>().factory = this;
  transform->Root()->object->KeepAcrossScenes();
}

engine::Object* ItemsFactory::DoCreate(const std::type_info& itemClass, UIItemType type,
                                       engine::Transform* parent, const Params& parameters) {
  // The path contains the type's text, so renaming an enum value means renaming its template too.
  return Make(itemClass, pathToItems + "/ItemType/" + engine::ToText(type), parent, parameters);
}

engine::Object* ItemsFactory::Make(const std::type_info& itemClass, const std::string& path,
                                   engine::Transform* parent, const Params& parameters) {
  auto* original = As<engine::SceneObject>(engine::Resources::Load(path, itemClass));  // or its variant
  if (!original) {
    engine::Log::Error(engine::Text::Format("{0}: Path '{1}' is not found", object->name, path), this);
    return nullptr;
  }
  const engine::SceneObject* copy = engine::Instantiate(original, parent);
  for (engine::Component* component : copy->Components()) {
    auto* item = As<IUIItem>(component);
    // The first component that is both an item and of the requested class is taken; others on the
    // copy aren't initialised here.
    if (!item || !component->ObjectType().IsA(itemClass)) continue;
    item->Initialize(parameters);
    return component;
  }
  // Tells a wrong class from a template without items: the first raises, the second logs and
  // returns null.
  if (copy->Get<IUIItem>()) throw engine::InvalidCast(path + " is no " + engine::Type::NameOf(itemClass));
  engine::Log::Error(
      engine::Text::Format("{0}: Type of 'IItems' in path '{1}' is not found", object->name, path), this);
  return nullptr;
}

void ItemsFactory::Describe(engine::Type& type) { type.Field("pathToItems", &ItemsFactory::pathToItems); }
ENGINE_TYPE(ItemsFactory)

}  // namespace Morvik

#pragma once

#include <cstdint>
#include <string>
#include <typeinfo>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceGetter.h"
#include "engine/objects/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"
#include "ui/lists/IUIItem.h"

namespace Morvik {

class DataCollection;
class DataTutorial;
class ReferenceCollection;

// Base of all elements of the UI: windows, buttons, items of lists.
class UIBase : public BehaviourBase {
 public:
  Link<engine::Rectangle> rectTransform;  // its own, from Init on
  ReferenceGetter dataTutorial{ReferenceType::Tutorials, "tutorials.main"};

  // Runs at the creation. Who overrides it calls this one first.
  virtual void Init();

  // The player's record of the main tutorial, or none.
  Morvik::DataTutorial* DataTutorial();

  // Its size delta.
  float Width() const { return rectTransform->SizeDelta().x; }
  float Height() const { return rectTransform->SizeDelta().y; }

  // Calls the action after so many seconds, also when the element is hidden by then.
  void DelayedAction(float delay, const engine::Event<>& action);

  // Nothing for a negative number, or without the sound service.
  static void PlaySound(int32_t id);

  // One item for each record that is to be drawn, in their sorted order. It gets the parameters, then its
  // record, then its place among all records. An item that can't be made leaves an empty entry.
  template <class T = IUIItem>
  std::vector<Ref<T>> DrawItems(engine::Transform* parent, DataCollection* collection, UIItemType type,
                                const Params& parameters = {}) {
    return ItemsAs<T>(DoDrawItems(typeid(T), parent, collection, type, parameters));
  }
  template <class T = IUIItem>
  std::vector<Ref<T>> DrawItems(engine::Transform* parent, ReferenceCollection* collection, UIItemType type,
                                const Params& parameters = {}) {
    return ItemsAs<T>(DoDrawItems(typeid(T), parent, collection, type, parameters));
  }
  // Each below the GetItemsParent of its place.
  template <class T = IUIItem>
  std::vector<Ref<T>> DrawItems(DataCollection* collection, UIItemType type, const Params& parameters = {}) {
    return DrawItems<T>(nullptr, collection, type, parameters);
  }
  virtual engine::Transform* GetItemsParent(int32_t /*index*/) { return nullptr; }

  // Records of the catalogue and of the player.
  template <class T>
  static T* GetRef(ReferenceType type, std::string_view id) {
    return ExtensionsBase::GetRef<T>(type, id);
  }
  template <class T = ReferenceCollection>
  static T* GetRefs(ReferenceType type) {
    return ExtensionsBase::GetRefs<T>(type);
  }
  template <class T>
  static T* GetData(ReferenceType type, std::string_view id) {
    return ExtensionsBase::GetData<T>(type, id);
  }
  template <class T = DataCollection>
  static T* GetDatas(ReferenceType type) {
    return ExtensionsBase::GetDatas<T>(type);
  }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override { Init(); }

  virtual std::vector<engine::Object*> DoDrawItems(const std::type_info& itemClass, engine::Transform* parent,
                                                   DataCollection* collection, UIItemType type,
                                                   const Params& parameters);
  virtual std::vector<engine::Object*> DoDrawItems(const std::type_info& itemClass, engine::Transform* parent,
                                                   ReferenceCollection* collection, UIItemType type,
                                                   const Params& parameters);

  // False while a tool works on the content.
  static bool IsPlaying();

  bool inited = false;

 private:
  template <class T>
  static std::vector<Ref<T>> ItemsAs(const std::vector<engine::Object*>& items) {
    std::vector<Ref<T>> typed;
    typed.reserve(items.size());
    for (engine::Object* item : items) typed.push_back(As<T>(item));
    return typed;
  }
  engine::Object* DrawItem(const std::type_info& itemClass, engine::Transform* parent, UIItemType type,
                           Params parameters, engine::Object* record, int32_t index);
};

}  // namespace Morvik

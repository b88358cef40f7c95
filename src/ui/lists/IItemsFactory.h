#pragma once

#include <typeinfo>

#include "engine/objects/Cast.h"
#include "ui/lists/IUIItem.h"

namespace engine {
class Transform;
}

namespace Morvik {

class IItemsFactory : public virtual engine::Interface {
 public:
  // A new item below the parent, initialised with the parameters; none when it can't be made. Where a
  // template carries several classes of items, T says which is meant. Raises InvalidCast when it has items
  // but no T.
  template <class T = IUIItem>
  T* Create(UIItemType type, engine::Transform* parent, const Params& parameters = {}) {
    return As<T>(DoCreate(typeid(T), type, parent, parameters));
  }
  virtual engine::Object* DoCreate(const std::type_info& itemClass, UIItemType type,
                                   engine::Transform* parent, const Params& parameters) = 0;
};

}  // namespace Morvik

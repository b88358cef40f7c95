/*
 * Passes the request for a list item on to the current ItemsFactory; while there is no factory,
 * the result is null.
 */
#include "core/helpers/ExtensionMethods.h"

#include <typeinfo>

#include "ui/lists/ItemsFactory.h"

namespace Morvik {

engine::Object* ExtensionMethods::DoCreate(const std::type_info& itemClass, UIItemType type,
                                           engine::Transform* root, const Params& parameters) {
  ItemsFactory* factory = ItemsFactory::Instance();
  return factory ? factory->DoCreate(itemClass, type, root, parameters) : nullptr;
}

}  // namespace Morvik

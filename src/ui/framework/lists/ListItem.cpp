/*
 * Numbers items on first request from a counter kept per client; 0 means not yet numbered.
 */
#include "ui/framework/lists/ListItem.h"

#include "engine/objects/Type.h"

namespace Morvik {

int32_t ListItem::InstanceId() {
  struct Issued {
    int32_t last = 0;
  };
  if (instanceId_ == 0) instanceId_ = ++engine::Client::Current().Of<Issued>().last;
  return instanceId_;
}

ENGINE_TYPE(ListItem)

}  // namespace Morvik

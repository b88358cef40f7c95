/*
 * Destroys its own object on creation unless the device reports a development build, in which case
 * it leaves the object alone.
 */
#include "core/debug/DevelopmentOnly.h"

#include "engine/device/Device.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Scenes.h"

namespace Morvik {

void DevelopmentOnly::WhenCreated() {
  if (!engine::Client::Current().Of<engine::Device>().isDevelopmentBuild) engine::Scenes::Destroy(object);
}

ENGINE_TYPE(DevelopmentOnly)

}  // namespace Morvik

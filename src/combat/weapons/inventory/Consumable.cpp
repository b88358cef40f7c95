/*
 * Dropping a consumable only writes to the log; its count stays.
 */
#include "combat/weapons/inventory/Consumable.h"

#include "engine/objects/Log.h"

namespace Morvik {

void Consumable::Drop() { engine::Log::Info("Shell dropped!"); }

}  // namespace Morvik

/*
 * Registers the room and its collection; neither describes members here.
 */
#include "data/office/ReferenceRoom.h"

namespace Morvik {

ENGINE_TYPE(ReferenceRoom)
ENGINE_TYPE(ReferenceRooms)

}  // namespace Morvik

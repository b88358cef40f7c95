/*
 * Turns each refused call into a NotImplemented error that names the member, such as
 * "ConnectorFake::Team".
 */
#include "online/connector/ConnectorFake.h"

#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"

namespace Morvik {

void ConnectorFake::Refuse(const std::string& member) {
  throw engine::NotImplemented("ConnectorFake::" + member);
}

ENGINE_TYPE(ConnectorFake)

}  // namespace Morvik

/*
 * Asks the network for a crash instead of breaking anything on the spot. DestroyRequest sends a
 * message for a known id, and the base class carries out the answer when it arrives.
 */
#include "combat/crashing/CrashableContainer.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

void CrashableContainer::WhenStarted() {
  constexpr auto network = StaticType::NetEventsDispatcher;
  // This way the network hears the requests; the next line lets this container hear the answers.
  if (IStatic* service = OptionalServices::ByKey(network)) AddSubscriber(service);
  ExtensionsBase::AddSubscriber(network, this);
  CrashableContainerSingle::WhenStarted();
}

bool CrashableContainer::DestroyRequest(int32_t id) {
  if (!Find(id)) return false;
  engine::Log::Info(engine::Text::Format("Crashable Container contains crashable object id '{0}'", id), this);
  Event(Message::DestroyObjectRequest, {id});
  return true;
}

ENGINE_TYPE(CrashableContainer)

}  // namespace Morvik

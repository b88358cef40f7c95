#include "core/messages/EventData.h"

#include "core/services/ExtensionsBase.h"

namespace Morvik {

bool EventData::Tells(const std::string& text) const {
  if (text.empty()) return true;
  for (int32_t i = 0; i < Parameters.Count<std::string>(); i++) {
    if (Parameters.Get<std::string>(i) == text) return true;
  }
  return false;
}

void EventData::Send() { ExtensionsBase::Reaction(Emitter, Message, Parameters); }

}  // namespace Morvik

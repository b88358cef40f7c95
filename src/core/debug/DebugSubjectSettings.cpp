/*
 * Converts a channel's settings to and from a dictionary and describes them to the engine. The
 * colour is described but not stored, so saved settings leave it as it is.
 */
#include "core/debug/DebugSubjectSettings.h"

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik {

Dictionary* DebugSubjectSettings::Serialize() const {
  // The channel is stored as its number, so renumbering DebugSubject would make existing files
  // refer to other channels.
  return New<Dictionary>(
      Dictionary{{"subject", static_cast<int64_t>(subject)}, {"enabled", enabled}, {"isMine", isMine}});
}

void DebugSubjectSettings::Deserialize(Dictionary* dictionary) {
  // The subject isn't read here, as DebugTools has already used it to find this channel.
  enabled = ExtensionsBase::Extract<bool>(dictionary, "enabled");
  isMine = ExtensionsBase::Extract<bool>(dictionary, "isMine");
}

void DebugSubjectSettings::Describe(engine::Type& type) {
  type.Field("subject", &DebugSubjectSettings::subject);
  type.Field("color", &DebugSubjectSettings::color);
  type.Field("enabled", &DebugSubjectSettings::enabled);
  type.Field("isMine", &DebugSubjectSettings::isMine);
}

}  // namespace Morvik

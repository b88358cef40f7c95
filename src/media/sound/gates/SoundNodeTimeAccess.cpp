#include "media/sound/gates/SoundNodeTimeAccess.h"

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik {

namespace {

struct SoundAccessTimes {
  engine::Map<int32_t, double> byId;
};

}  // namespace

HeldSources SoundNodeTimeAccess::Play(const Params& parameters) {
  auto& accepted = engine::Client::Current().Of<SoundAccessTimes>().byId;
  double now = ExtensionsBase::CurrentTime();
  std::vector<int32_t> ids = GetIds();
  for (int32_t id : ids) {
    // A time ahead means that the device's clock was set back, which must not silence the sound.
    const double* last = accepted.find(id);
    if (last && *last <= now && now - *last < timeAccess) return {};
  }
  for (int32_t id : ids) accepted.set(id, now);
  return PlayOutput(parameters);
}

void SoundNodeTimeAccess::Describe(engine::Type& type) {
  type.Field("timeAccess", &SoundNodeTimeAccess::timeAccess);
}
ENGINE_TYPE(SoundNodeTimeAccess)

}  // namespace Morvik

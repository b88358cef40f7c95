#include "screens/messages/MishapTeller.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/device/Mishaps.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/outside/notices/Notice.h"
#include "engine/scene/Client.h"

namespace Morvik {

namespace {

// The player's language comes with his profile, which is still loading when its files are found damaged.
constexpr double secondsBeforeFirstMishap = 1.5;

}  // namespace

void MishapTeller::EachFrame() {
  engine::Client& client = engine::Client::Current();
  if (shown_ || client.clock.RealNowExact() < secondsBeforeFirstMishap) return;
  const std::optional<engine::Mishap> mishap = client.Of<engine::Mishaps>().Take();
  if (!mishap) return;
  const std::string key = "mishap." + engine::ToText(*mishap);
  shown_ = engine::Notice::Show(card, ExtensionMethods::Translate(key + ".title"),
                                ExtensionMethods::Translate(key + ".text"), seconds);
}

void MishapTeller::Describe(engine::Type& type) {
  type.Field("card", &MishapTeller::card);
  type.Field("seconds", &MishapTeller::seconds);
}
ENGINE_TYPE(MishapTeller)

}  // namespace Morvik

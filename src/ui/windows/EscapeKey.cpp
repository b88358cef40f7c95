#include "ui/windows/EscapeKey.h"

#include "engine/device/Input.h"
#include "engine/device/Key.h"
#include "engine/outside/adverts/Adverts.h"
#include "engine/scene/Client.h"

namespace Morvik {

void EscapeKey::Cover() {
  engine::Client& client = engine::Client::Current();
  client.Of<EscapeKey>().lastCovered_ = client.clock.Frame();
}

bool EscapeKey::IsReleased() {
  engine::Client& client = engine::Client::Current();
  // A page may have its turn before the question, which then has covered only the frame before.
  return client.Of<engine::Input>().WasReleased(engine::Key::Escape) &&
         client.Of<EscapeKey>().lastCovered_ < client.clock.Frame() - 1 &&
         !engine::Adverts::Current().IsOverGame();
}

bool EscapeKey::Take(Page page) {
  engine::Client& client = engine::Client::Current();
  EscapeKey& key = client.Of<EscapeKey>();
  const int64_t frame = client.clock.Frame();
  if (key.lastTaken_ == frame && key.taker_ != page) return false;
  key.lastTaken_ = frame;
  key.taker_ = page;
  return true;
}

}  // namespace Morvik

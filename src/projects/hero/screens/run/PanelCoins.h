#pragma once

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"
#include "media/sound/SoundGetter.h"

namespace Morvik {

// Where coins fly. It answers SpawnCoin.
class PanelCoins : public BehaviourBase, public Subscriber {
 public:
  Ref<Clamper> showTime =
      New<Clamper>(0.0f, 0.45f, 0.75f);  // seconds before a coin sets off, drawn once a shower
  Ref<SoundGetter> soundOnSpownCoin;

  std::string Description() override { return "[PanelCoins] " + object->name; }
  // The counter, the place (as a share of the panel), the spread, how many, what each one pays, and a
  // callback for each; or true, to stop those that are still to come.
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Routine Spawn(Params coin, int64_t count);
};

}  // namespace Morvik

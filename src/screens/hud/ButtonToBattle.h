#pragma once

#include <cstdint>

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Button;
}  // namespace engine

namespace Morvik {

enum class GameMode : int32_t;

// The start button of a hub. It works once, until the page Base is set again.
class ButtonToBattle : public UIBase, public SenderAndSubscriber {
 public:
  Ref<engine::Button> button;  // content lets it call ToBattle
  bool hideOnStart = true;
  GameMode gameMode{};  // Solo

  void Reaction(Message message, const Params& parameters) override;

  // Both tell ToBattle [players, mode, true]. Content knows the second as "ToBattleWith".
  void ToBattle();
  void ToBattle(int32_t players);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void Ask(const Params& parameters);
};

}  // namespace Morvik

#pragma once

#include "core/services/IStatic.h"
#include "engine/objects/Event.h"

namespace engine {
class Dictionary;
}  // namespace engine

namespace Morvik {

// A way to sign in outside the game. Its data has "success", and what the backend knows the player by:
// "serverAuthCode", "playerId" or "accessToken". Without success, "unreachable" says that nobody has
// cancelled it.
class IAuth : public virtual IStatic {
 public:
  // Signs in. A second call before the answer takes the place of the first.
  virtual void Authentification(const engine::Event<engine::Dictionary*>& callback) = 0;
  virtual void Init() = 0;
  // Notes whether the account is linked to this sign-in.
  virtual void SetAuthentificated(bool value) = 0;
  virtual engine::Dictionary* GetAuthData() = 0;
};

}  // namespace Morvik

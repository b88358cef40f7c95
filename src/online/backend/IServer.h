#pragma once

#include <string>
#include <vector>

#include "core/services/IStatic.h"
#include "engine/objects/Event.h"

namespace engine {
class Dictionary;
}

namespace Morvik {

class IPrice;
class IServerRequestFactory;

// The game's backend.
class IServer : public virtual IStatic {
 public:
  // Whether the requests that repeat are sent.
  virtual bool SendPeriodic() = 0;
  virtual void SetSendPeriodic(bool send) = 0;
  virtual bool DebugEnabled() = 0;
  virtual IServerRequestFactory* ServerRequestFactory() = 0;
  // Calls a function of the backend with the first dictionary among the parameters. The call is kept until
  // the backend has answered it, so don't let the player wait for that. The callback gets whether it went
  // well, and the answer.
  virtual void RunScript(const std::string& functionName, const Params& parameters) = 0;
  virtual void RunScript(const std::string& functionName,
                         const engine::Event<bool, engine::Dictionary*>& result,
                         const Params& parameters) = 0;
  // Opens the loot box whose item id is the first text among the parameters. The callback gets whether it
  // went well, and what was in it.
  virtual void OpenContainer(const engine::Event<bool, std::vector<Ref<IPrice>>>& callback,
                             const Params& parameters) = 0;
  // Loads the leaderboards.
  virtual void GetTops() = 0;
};

}  // namespace Morvik

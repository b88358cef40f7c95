#pragma once

#include "online/sync/NetPlayerBase.h"

namespace Morvik {

// The net player of a unit whose identity comes from the ISync beside it. Without one the unit is local, of
// team 0 and nameless.
class SimpleNetPlayer : public NetPlayerBase {
 public:
  bool IsMine() override;
  bool IsLocal() override;
  int32_t PlayerID() override;
  int32_t TeamID() override;
  void SetTeamID(int32_t) override {}
  std::string NickName() override;
  ISync* Sync() override;

 private:
  Link<ISync> sync_;
};

}  // namespace Morvik

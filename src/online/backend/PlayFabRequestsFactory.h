#pragma once

#include "engine/objects/Params.h"
#include "online/backend/IServerRequestFactory.h"
#include "online/backend/ServerRequestType.h"

namespace Morvik {

class PlayFabRequestsFactory : public engine::Object, public virtual IServerRequestFactory {
 public:
  // It makes only LoginEditor; none for every other type.
  template <class T>
  T* Create(ServerRequestType type, const Params& = {}) {
    return As<T>(DoCreate(type));
  }

 private:
  static engine::Object* DoCreate(ServerRequestType type);
};

}  // namespace Morvik

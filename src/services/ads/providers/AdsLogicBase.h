#pragma once

#include "engine/objects/Object.h"
#include "engine/objects/Params.h"

namespace Morvik {

// What a placement does with one network and one kind of advert. This one never has any.
class AdsLogicBase : public engine::Object {
 public:
  virtual bool Ready() { return false; }
  virtual void Show(const Params&) {}
  virtual void Stop() {}
  virtual void Load(const Params&) {}
};

}  // namespace Morvik

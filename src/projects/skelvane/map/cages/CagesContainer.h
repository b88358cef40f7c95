#pragma once

#include <vector>

#include "core/services/StaticBehaviour.h"
#include "projects/skelvane/map/cages/ICagesDispatcher.h"

namespace Morvik {

// The service that lists the cages and chooses one for each new prisoner.
class CagesContainer : public StaticBehaviour, public virtual Morvik::ICagesDispatcher {
 public:
  bool debugEnabled = false;

  Morvik::StaticType StaticType() override { return StaticType::CagesDispatcher; }
  bool DebugEnabled() const { return debugEnabled; }
  // The service, or none.
  static Morvik::ICagesDispatcher* Find();

  void AddObject(ICage* cage) override;
  void RemoveObject(ICage* cage) override;
  ICage* GetMyCage(IDamageProcessor* unit) override;
  ICage* GetFreeCage() override;
  ICage* GetByID(const std::string& id) override;

  static void Describe(engine::Type& type);

 private:
  std::vector<Link<ICage>> cages;
};

}  // namespace Morvik

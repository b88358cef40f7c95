/*
 * Holds what must be restored as engine references and answers to StaticType::RestorableContainer,
 * so that callers can find it as a service and work with the IRestorableContainer interface alone.
 */
#pragma once

#include <vector>

#include "core/services/StaticBehaviour.h"
#include "projects/traffic/launch/props/IRestorableContainer.h"

namespace Morvik {

class RestorableContainer : public StaticBehaviour, public virtual IRestorableContainer {
 public:
  std::vector<Ref<IRestorable>> items;

  Morvik::StaticType StaticType() override { return StaticType::RestorableContainer; }
  // Unless it is there already.
  void AddItem(IRestorable* item) override;
  void RemoveItem(IRestorable* item) override;
  void RestoreAllItems() override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik

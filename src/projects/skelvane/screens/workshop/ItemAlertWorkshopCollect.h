#pragma once

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"

namespace engine {
class Image;
}  // namespace engine

namespace Morvik {

class DataWorkshopSlots;

// The pulsing badge on the way into the workshop. It is lit while pieces or the gift wait there.
class ItemAlertWorkshopCollect : public BehaviourBase {
 public:
  Ref<engine::Image> iconAlert;
  ReferenceGetter invGiftAction;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDestroyed() override;

 private:
  void CheckOnItems();
  void OnChangeSlots();
  Routine WatchProduction();

  Link<DataWorkshopSlots> workshop_;
  Routine watching_;
};

}  // namespace Morvik

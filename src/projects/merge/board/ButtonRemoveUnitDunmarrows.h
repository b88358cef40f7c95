#pragma once

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"
#include "world/input/IDroppableObject.h"

namespace engine {
class Outline;
}

namespace Morvik {

// Grows out of nothing while a unit is dragged, and throws away what is dropped on it.
class ButtonRemoveUnitDunmarrows : public UIBase, public Subscriber, public virtual IDroppableObject {
 public:
  // While a unit is over it.
  Ref<engine::Outline> outline;
  Ref<engine::Transform> warning;
  Ref<engine::Transform> scalingEffectPlace;
  // Seconds after a drag has begun, and how long it grows; then the same for its end.
  float growUpWait = 0.35f, growUpTime = 0.2f;
  float hideWait = 0.2f, hideTime = 0.2f;
  int32_t soundRemoveUnit = 16, effectRemoveUnit = 16;

  void Reaction(Message message, const Params& parameters) override;
  void OnDropObject(IDraggableObject* draggableObject) override;
  // For the pointer events of its template: something comes over it, leaves it, and is dropped.
  void OnBeginDrag();
  void OnEndDrag();
  void OnDrop();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void DragUnitStart();
  void DragUnitEnd();
  void Scale(const engine::Vector3& target, float time, float delay);
  void SetOutline(bool isOn);

  bool isOffered_ = false;  // while a unit is dragged
};

}  // namespace Morvik

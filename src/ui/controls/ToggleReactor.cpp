/*
 * Passes a toggle's change on to its container as an index. ToggleContainer::ReInit supplies both
 * container and index; until then Select does nothing.
 */
#include "ui/controls/ToggleReactor.h"

#include "engine/objects/Type.h"
#include "engine/ui/widgets/Toggle.h"
#include "ui/controls/ToggleContainer.h"

namespace Morvik {

void ToggleReactor::Init() {
  UIBase::Init();
  if (!toggle) toggle = object->Get<engine::Toggle>();
}

void ToggleReactor::SetContainer(ToggleContainer* container) { container_ = container; }

void ToggleReactor::Select() {
  // The toggle that goes off stays silent, so only the newly chosen one reports.
  if (container_ && toggle && toggle->Value()) container_->Select(index_);
}

void ToggleReactor::Describe(engine::Type& type) {
  type.Field("toggle", &ToggleReactor::toggle);
  type.Method("Select", &ToggleReactor::Select);
}
ENGINE_TYPE(ToggleReactor)

}  // namespace Morvik

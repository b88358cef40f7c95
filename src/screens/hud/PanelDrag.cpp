/*
 * Shows the picture of a dragged object and moves it with the pointer. DragEvent starts the drag
 * with an object and ends it with null; `drag` carries that to EachFrame, which does the moving.
 */
#include "screens/hud/PanelDrag.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "world/input/IDraggableObject.h"

namespace Morvik {

void PanelDrag::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void PanelDrag::Reaction(Message message, const Params& parameters) {
  if (message != Message::DragEvent) return;
  auto* dragged = parameters.Get<IDraggableObject>();
  drag = dragged != nullptr;
  if (drag) {
    // The largest index asks for the last place among the siblings.
    transform->SetSiblingIndex(INT32_MAX);
    ExtensionMethods::SafeSetSprite(icon, dragged->Sprite());
  }
  ExtensionMethods::SafeSetGOstate(icon, drag);
  ExtensionMethods::SafeSetAlpha(icon, drag ? 1 : 0);
}

void PanelDrag::EachFrame() {
  if (!drag || !rect) return;
  const engine::Vector2& pointer = engine::Client::Current().Of<engine::Input>().PointerPosition();
  // The pointer's position is turned into UI coordinates first, since an anchored position is not
  // measured in pixels of the screen.
  rect->SetAnchoredPosition(ExtensionMethods::ToUI(engine::Vector3::From(pointer)).XY());
}

void PanelDrag::Describe(engine::Type& type) {
  type.Field("rect", &PanelDrag::rect);
  type.Field("icon", &PanelDrag::icon);
  type.Field("drag", &PanelDrag::drag);
}
ENGINE_TYPE(PanelDrag)

}  // namespace Morvik
